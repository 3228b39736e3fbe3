/** What questions of the staff are about. */
export const CATEGORIES = [
  { value: 19, label: '音波提拉' },
  { value: 20, label: '碎月无暇' },
  { value: 21, label: '销售技巧' },
  { value: 22, label: '管理技巧' },
  { value: 23, label: '团队协作' },
  { value: 24, label: '童颜微晶' },
  { value: 25, label: '生活起居' },
  { value: 26, label: '专业技术' },
  { value: 27, label: '职场' },
  { value: 28, label: '私密' },
]

/** What the list of questions can be narrowed to. */
export const qaWhereArr = [{ value: 'all', label: '全部' }, { value: 'no', label: '未解答' }, ...CATEGORIES]
