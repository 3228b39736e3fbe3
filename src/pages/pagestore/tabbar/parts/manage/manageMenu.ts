/*
 * Builds the cards of a management menu from a viewing scope and a set of rights. Candidate
 * entries are paired with a boolean that says whether they are open; the open ones keep the order
 * in which they are written. The store card comes first in the result, and the office card follows
 * only when the scope or one of three rights calls for it. Nothing is kept between calls, so
 * changed rights show only after another call.
 */
import type { GlyphName } from '@/components/glyph/glyphs'
import { SCOPES } from '@/rules/staff'

/** Rights that open entries of the menu. */
export type ManageRight = 'work' | 'storeInformation' | 'collegeManagement' | 'itemHall'

interface Entry {
  name: string
  desc?: string
  icon: GlyphName
  path: string
}

export interface MenuCard {
  title: string
  icon: GlyphName
  entries: Entry[]
}

/** What the signed-in member may open, by viewing scope and special rights. */
export function manageMenu(is_boss: number, rights: ReadonlySet<ManageRight>): MenuCard[] {
  const boss = is_boss === SCOPES.boss
  const manager = is_boss === SCOPES.manager
  const has = (right: ManageRight) => rights.has(right)

  const store: [boolean, Entry][] = [
    [true, { name: '客户管理', desc: '挖掘顾客提升业绩的潜在价值', icon: 'users', path: '/pages/pagestore/clientele/index' }],
    [true, { name: '员工目标统计', desc: '查询月度业绩和学习目标的完成情况', icon: 'card', path: '/pages/pagestore/tabbar/mathTable' }],
    [!boss, { name: '手艺人名片', desc: '助力手艺人推广打造个人IP和对顾客展示', icon: 'card', path: '/pages/pagestore/storelist/business' }],
    [true, { name: '店铺名片', desc: '打造店铺的品牌展示', icon: 'store', path: '/pages/pagestore/storeadmin/shopCard' }],
  ]
  // A boss does not count as a manager here. Without special rights a boss gets the three `boss`
  // rows, and a manager the three `manager ||` rows.
  const office: [boolean, Entry][] = [
    [boss, { name: '门店管理', desc: '管理商户名下各个分店的信息', icon: 'building', path: '/pages/pagestore/storeadmin/index' }],
    [manager || has('storeInformation'), { name: '员工账号', desc: '一键邀请员工加入各个分店', icon: 'staff', path: '/pages/pagestore/staff/staff' }],
    [manager || has('work'), { name: '客户分配', desc: '将指定客分配给手艺人或顾问便于进行一对一管理', icon: 'allocation', path: '/pages/pagestore/clientele/staffList' }],
    [has('itemHall'), { name: '品项馆', desc: '大客户大业绩选品中心', icon: 'gem', path: '/pages/pagestore/condition/conditions' }],
    [has('itemHall'), { name: '商品管理', icon: 'goods', path: '/pages/pagestore/merchandise/index' }],
    [has('collegeManagement'), { name: '学习管理', desc: '学习后台设置课程内容、频道内容、训练营以及话术库自定义', icon: 'college', path: '/pagesC/knowledge/management' }],
    [boss, { name: '单店盈利评估', desc: '提供便捷的门店经营数据分析，测算营收、成本、利润、人效、客效、时效报告', icon: 'chart', path: '/pages/pagestore/storeadmin/estimateIndex' }],
    [manager || has('collegeManagement'), { name: '新增训练计划', desc: '企业统一为指定的员工分配学习打卡计划，有效监管数据', icon: 'card', path: '/pages/pagestore/storeadmin/storeTarin' }],
    [boss, { name: '绩效评比', desc: '设定工作职责及元气值，对员工工作绩效可量化，可考核，发现问题及时改进', icon: 'trophy', path: '/pages/pagestore/integral/index?type=0' }],
    [has('storeInformation'), { name: '客户配置', desc: '一键导入顾客资料以及自定义顾客画像标签、工作指南自定义、项目标准库、素材库标签', icon: 'sliders', path: '/pages/pagestore/storeadmin/customerInit' }],
  ]
  // The flag is dropped once it has decided, so the cards carry plain entries.
  const shown = (list: [boolean, Entry][]) => list.filter(([open]) => open).map(([, entry]) => entry)

  const cards: MenuCard[] = [{ title: '门店经营', icon: 'store', entries: shown(store) }]
  // the item hall alone does not open the back office
  if (boss || manager || has('storeInformation') || has('work') || has('collegeManagement')) {
    // This card is never empty: whatever passes the condition above also opens at least one office
    // row, as `work` alone opens 客户分配. A new condition there needs a row here to match.
    cards.push({ title: boss ? '总裁专区' : '后台管理', icon: 'crown', entries: shown(office) })
  }
  return cards
}
