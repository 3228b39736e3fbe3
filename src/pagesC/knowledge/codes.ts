import type { Code } from '@contract/envelope'
import { codeOf } from '@/rules/codes'

/** Codes of the college with their names, in the order in which the forms offer them. */
export const AUDIENCES = [{ value: 1, label: '全员' }, { value: 2, label: '老板' }, { value: 3, label: '干部' }, { value: 4, label: '指定人员' }]
export const NAMED = 4
export const VALIDITY = [{ value: 1, label: '有效' }, { value: 0, label: '失效' }]

const CHANNEL_TYPES = ['课程类', '红黑榜', '总结心得分享', '短视频', '企业内刊']
export const channelType = (code: number) => CHANNEL_TYPES[code - 1] ?? '语音收听'

const audience = (code: number) => AUDIENCES.find(({ value }) => value === code)?.label ?? '干部'
export const validity = (status?: Code) => codeOf(status) === 0 ? '(失效)' : '(有效)'
/** Who sees something, and whether it is valid. */
export const reach = ({ rule_type, status }: { rule_type: number, status?: Code }) => audience(rule_type) + validity(status)
