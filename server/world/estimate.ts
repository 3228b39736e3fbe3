/*
 * Builds the form for estimating a store's profit as one flat list of fields. Some lines are typed
 * or selected, others carry a formula over the names of other fields. Sections are written as
 * nested lists first, then flattened, each with a title row ahead of its lines.
 */
import type { EstimateField } from '../../contract/estimate'

export interface Estimate {
  estimate: EstimateField[]
}

/**
 * Leaves out what depends on the section; `seedEstimate` adds it.
 */
type Line = Omit<EstimateField, 'id' | 'type' | 'section_name' | 'is_hidden_out'>

const typed = (field: string, name: string, input_tips: string): Line => ({ form_type: 'number', field, name, input_tips, value: '' })
/**
 * The formula and the list have to name the same fields.
 */
const reckoned = (field: string, name: string, relevance_field_id: string, relevance_field_value: string[], input_tips = '元/月'): Line =>
  ({ form_type: 'automatic', field, name, input_tips, value: '', relevance_field_id, relevance_field_value })
/**
 * The amount is a share of another field: `wages` becomes `turnover * wages_rate / 100`. Inside
 * the options, `rate` is the position from 0 to 100, not the percentage: 8, 12 and 16 stand at 0,
 * 50 and 100. Give at least two rates, as a single one divides by zero.
 */
const rated = (field: string, name: string, of: string, rates: number[]): Line => ({
  form_type: 'totalmatic', field, name, input_tips: '元/月', value: '',
  relevance_field_id: `${of} * ${field}_rate / 100`,
  relevance_field_value: [of, `${field}_rate`],
  relevant: JSON.stringify({ control_name: `${field}_rate`, selectobject: rates.map((rate, at) => ({ name: `${rate}%`, value: String(rate), rate: 100 * at / (rates.length - 1), status: 0 })) }),
})

/**
 * Formulas reach across sections by field name, so names must be unique; renaming `turnover`
 * touches both rates and the results.
 */
const SECTIONS: [title: string, lines: Line[]][] = [
  ['门店定位', [
    { form_type: 'select', field: 'beds', name: '护理床位', input_tips: '张', value: '', setting: ['3', '5', '8', '12'] },
    typed('area', '营业面积', '平方米'),
  ]],
  ['营收', [
    typed('guests', '每床每日接待', '人'),
    typed('price', '客单价', '元'),
    typed('days', '每月营业', '天'),
    reckoned('turnover', '预计营业额', 'beds * guests * price * days', ['beds', 'guests', 'price', 'days']),
  ]],
  ['成本', [
    typed('rent', '房租与水电', '元/月'),
    rated('wages', '人工占营业额', 'turnover', [25, 30, 35, 40]),
    rated('goods', '耗材占营业额', 'turnover', [8, 12, 16]),
    reckoned('costs', '总成本', 'rent + wages + goods', ['rent', 'wages', 'goods']),
  ]],
]
/** Shown once it is asked for. */
const RESULT = [
  reckoned('profit', '预计利润', 'turnover - costs', ['turnover', 'costs']),
  reckoned('perArea', '每平方米利润', '(turnover - costs) / area', ['turnover', 'costs', 'area'], '元/月'),
]

/**
 * All rows of a section share its number as `id`, so `field` tells them apart. The result section
 * is recognised by being the `RESULT` array itself; a copy of it would not be hidden.
 */
export function seedEstimate(): Estimate {
  const fields = [...SECTIONS, ['盈利', RESULT] as [string, Line[]]].flatMap(([section_name, lines], section) => [
    { ...typed(`section${section}`, '', ''), form_type: 'automatic' as const, id: section + 1, type: 'title', section_name, is_hidden_out: lines === RESULT ? 1 : 0 },
    ...lines.map(line => ({ ...line, id: section + 1, type: '', section_name: '', is_hidden_out: lines === RESULT ? 1 : 0 })),
  ])
  return { estimate: fields }
}
