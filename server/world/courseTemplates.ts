/*
 * Holds fixed outlines of courses, in groups, with chapters that have nothing but a title.
 */
import type { TemplateGroup } from '../../contract/college'

/**
 * Inside the arrow, `title` is the chapter's and hides the template's.
 */
const template = (id: number, title: string, description: string, ...chapters: string[]) => ({ id, title, description, chapter_list: chapters.map(title => ({ title })) })

/** Ready-made channels of the platform. */
export const TEMPLATES: TemplateGroup[] = [
  {
    title: '新人培训',
    list: [
      template(1, '美容师入职七天', '从第一次进店到独立接待', '认识门店与团队', '仪容与接待礼仪', '基础护理流程', '居家护理怎么交代'),
      template(2, '顾问成长课', '听得懂需求，讲得清方案', '倾听与提问', '方案怎么讲', '异议处理'),
    ],
  },
  { title: '门店管理', list: [template(3, '店长的一天', '把时间花在人和客户身上', '晨会', '排班与预约', '数据怎么看', '夕会与复盘')] },
]
