/*
 * Checks which groups and entries manageMenu gives for is_boss 0, 1 and 2 and for different
 * rights.
 */
import { expect, it } from 'vitest'
import { manageMenu, type ManageRight } from './manageMenu'

/**
 * Each group becomes one string of title and entry names, so a wrong order fails as well as a
 * wrong name.
 */
const shown = (is_boss: number, ...rights: ManageRight[]) =>
  manageMenu(is_boss, new Set(rights)).map(({ title, entries }) => `${title}：${entries.map(({ name }) => name).join('、')}`)

const STAFF = '门店经营：客户管理、员工目标统计、手艺人名片、店铺名片'

it.each([
  ['staff without rights', shown(0), [STAFF]],
  ['the item hall alone opens no back office', shown(0, 'itemHall'), [STAFF]],
  ['staff who may assign customers', shown(0, 'work'), [STAFF, '后台管理：客户分配']],
  ['a manager without rights', shown(2), [STAFF, '后台管理：员工账号、客户分配、新增训练计划']],
  ['the boss without rights', shown(1), ['门店经营：客户管理、员工目标统计、店铺名片', '总裁专区：门店管理、单店盈利评估、绩效评比']],
])('%s', (_, menu, expected) => expect(menu).toEqual(expected))
