import { pack, t } from './pack'

/** What each employee has sold. */
export const activityStatistics = pack({
  title: t('活动统计', 'Sales'),
  time: t('时间选择', 'Time'),
  store: t('门店选择', 'Store'),
  heads: [t('员工姓名', 'Employee'), t('员工销量', 'Pieces'), t('销售金额', 'Amount')],
  none: t('暂无数据', 'Nothing yet'),
})
