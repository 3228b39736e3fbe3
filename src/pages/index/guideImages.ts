/** The pictures of the first start. Without any, the guide is skipped. */
export const guideImages = [1, 2, 3].map(page => ({ image: `/static/QV-shophome/startupPage/swiper${page}.png` }))
