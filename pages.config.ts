import { defineUniPages } from '@uni-helper/vite-plugin-uni-pages'

function shopperTab(page: string, text: string, icon: string) {
  return { pagePath: `pages/tabBar/${page}`, text, iconPath: `static/img/${icon}.png`, selectedIconPath: `static/img/${icon}h.png` }
}

function staffTab(page: string, text: string) {
  return {
    pagePath: `pages/pagestore/tabbar/${page}`,
    text,
    iconPath: `static/img/tabbar/${page}.png`,
    selectedIconPath: `static/img/tabbar/${page === 'home' ? 'selecthome' : `${page}select`}.gif`,
  }
}

/** What holds for every page; each page says the rest itself with `definePage`. */
export default defineUniPages({
  pages: [],
  tabBar: {
    color: '#000000',
    selectedColor: '#FB8D37',
    backgroundColor: '#ffffff',
    borderStyle: '#00000066',
    height: '50px',
    list: [
      shopperTab('home', '首页', 'homeWx'),
      shopperTab('shoppingCart', '购物车', 'shoppingWx'),
      shopperTab('my', '个人中心', 'myWx'),
      staffTab('home', '首页'),
      staffTab('manage', '经营'),
      staffTab('material', '素材库'),
      staffTab('college', '学习'),
      staffTab('my', '我的'),
    ],
  },
  globalStyle: {
    navigationStyle: 'custom',
    navigationBarTitleText: '栖禾生活',
    // clock and battery stand over the page's own top: what draws that dark by itself, without `heads`, says 'white'
    navigationBarTextStyle: 'black',
    navigationBarBackgroundColor: '#FFFFFF',
    backgroundColor: '#F8F8F8',
    backgroundColorTop: '#F8F8F8',
    // in a wider window sizes are those of a phone
    rpxCalcMaxDeviceWidth: 599,
    'app-plus': { scrollIndicator: 'none' },
  },
})
