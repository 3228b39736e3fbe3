/*
 * Builds the questionnaires that a new world starts with, and the shapes in which openings and
 * answers are kept. Small helpers make questions without a field name, the constant lists put them
 * in order, and `form` names them by their place. `seedForms` then gives the lists their ids and
 * ties link tokens to those ids.
 */
import type { FormQuestion } from '../../contract/questionnaires'
import { dayText } from '../../src/rules/dates'

export interface Form {
  id: number
  questions: FormQuestion[]
}

/** One opening of a form; `answers` once it was handed in. */
export interface FilledForm {
  platform_id: string
  form: number
  user_id: number
  store_id: number
  answers?: Record<string, unknown>
}

/** A table that people fill in for a store, about one item of a supplier. */
export interface StoreTable {
  id: number
  store_id: number
  title: string
  start: string
  end: string
  item_id: number
  created: Date
}

export interface Forms {
  storeTables: StoreTable[]
  forms: Form[]
  /** Which form a link's token opens. */
  formTokens: Map<string, number>
  filledForms: FilledForm[]
}

type FreeText = 'customer' | 'text' | 'textarea' | 'number' | 'mobile' | 'email'

const typed = (name: string, form_type: FreeText = 'text') => ({ name, form_type, value: '' })
const pick = (name: string, ...setting: string[]) => ({ name, form_type: 'select' as const, value: '', setting })
const tick = (name: string, ...setting: string[]) => ({ name, form_type: 'checkbox' as const, value: [], setting })
/**
 * Option values count from 301 anew in each question: the third label gets 303, and 301 means one
 * thing in the first form and another in the second.
 */
const choose = (name: string, ...labels: string[]) => ({
  name,
  form_type: 'apis' as const,
  value: '' as const,
  default_value: '',
  setting: labels.map((label, at) => ({ label, value: 301 + at })),
})

/**
 * Fields follow the order, so a question put in the middle renames all after it. The copy is
 * shallow: `value` and `setting` arrays stay shared with the constants, across worlds too.
 */
function form(id: number, questions: (ReturnType<typeof typed | typeof pick | typeof tick | typeof choose>)[]): Form {
  return { id, questions: questions.map((question, at) => ({ ...question, field: `field_${at + 1}` })) }
}

const FIRST_VISIT = [
  typed('姓名', 'customer'),
  typed('手机号', 'mobile'),
  typed('年龄', 'number'),
  typed('邮箱', 'email'),
  pick('肤质', '干性', '油性', '混合性', '中性', '敏感性'),
  tick('肌肤困扰', '干燥缺水', '毛孔粗大', '色斑暗沉', '细纹松弛', '痘痘粉刺', '泛红敏感'),
  choose('想体验的项目', '深层补水护理', '光子嫩肤', '眼部抗皱护理', '肩颈舒缓'),
  typed('常用的护肤品'),
  tick('最想改善的两点', '干燥缺水', '毛孔粗大', '色斑暗沉', '细纹松弛'),
  typed('过敏史', 'textarea'),
  pick('方便到店的时间', '工作日白天', '工作日晚上', '周末上午', '周末下午'),
  pick('从哪里知道我们', '朋友介绍', '路过门店', '网上看到', '老顾客'),
]

const AFTER_CARE = [
  pick('今天的护理感受', '很满意', '满意', '一般', '不满意'),
  tick('做得好的地方', '手法', '环境', '沟通', '效果'),
  choose('下次想做的项目', '头皮养护', '胶原提拉', '小气泡清洁'),
  typed('想对美容师说的话', 'textarea'),
  pick('愿意推荐给朋友吗', '愿意', '再看看'),
]

/**
 * Ten habits with five questions each make 50 fields; those of the second habit are `field_6` to
 * `field_10`.
 */
const HABITS = ['洁面', '补水', '防晒', '去角质', '面膜', '眼部护理', '颈部护理', '头皮护理', '身体护理', '睡眠'].flatMap(habit => [
  pick(`${habit}的频率`, '每天', '每周几次', '偶尔', '几乎没有'),
  pick(`${habit}坚持了多久`, '不到一个月', '半年左右', '一年以上'),
  tick(`${habit}时在意什么`, '成分', '温和', '效果', '价格', '省时间'),
  pick(`对${habit}现状的满意度`, '满意', '一般', '不满意'),
  typed(`关于${habit}想问的问题`),
])

/**
 * The table starts and ends on the day of `now`. Token numbers must match the form ids given here.
 */
export function seedForms(now: Date): Forms {
  return {
    storeTables: [{ id: 1, store_id: 11, title: '换季补水体验预约', start: dayText(now), end: dayText(now), item_id: 1, created: now }],
    forms: [form(1, FIRST_VISIT), form(2, AFTER_CARE), form(3, HABITS)],
    formTokens: new Map([['first-visit', 1], ['after-care', 2], ['habits', 3]]),
    filledForms: [],
  }
}
