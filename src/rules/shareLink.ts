/** What is shared: a link of its own, or the address of the page with the code of who recommends it. */
export function shareLink(linkOrCode: string, page: string, mch_id: string) {
  if (linkOrCode.includes('//')) return `${linkOrCode}&mch_id=${mch_id}`
  const merchant = page.includes('mch_id') ? '' : `mch_id=${mch_id}&`
  return `${page}${page.includes('?') ? '&' : '?'}${merchant}recommend_en=${linkOrCode}`
}
