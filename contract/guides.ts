import type { Id, Nothing, Once } from './envelope'

/** One entry of a work guide. */
export interface GuideItem {
  id: Id
  name: string
  /** HTML of a standard, plain text of a script. */
  content: string
  /** Its picture; empty without one. */
  url: string
  /** The material or the course that it leads to. */
  link_id?: Id
}

/** The entries of one kind. */
export interface GuideSection {
  /** 1 standards, 2 scripts, 3 scripts for a day after the service, 4 materials, 6 courses. */
  type: number
  type_name: string
  item_list: GuideItem[]
}

/** The customer that a task is about. */
export interface GuideCustomer {
  id: Id
  user_name: string
  mobile: string
  /** Grade 1 to 4, A to D. */
  consumerType: number
}

export interface TaskGuide {
  item_data: GuideSection[]
  /** Sales plans for the customer. */
  comm_list: { created_at: string, user_name: string, content: string }[]
  /** What was noted with the appointment. */
  remind_info: string
  /** A training plan has this guide already. */
  is_practice: boolean
  user_info: GuideCustomer | null
}

/** A folder or a guide in the directory. */
export interface GuideTemplateNode {
  id: Id
  name: string
  /** It holds others. */
  is_next: boolean
}

export interface GuideGroup {
  p_name: string
  p_desc: string
  sub_list: GuideTemplateNode[]
}

/** A course of the college, as it is offered for linking. */
export interface CourseRef {
  id: Id
  title: string
  /** 1 text and pictures, 3 video, 8 document. */
  goodtype: number
  pictures: string
  content?: string
}

/** A material of the library, as it is offered for linking. */
export interface MaterialRef {
  mc_id: Id
  file_path: string[]
  explain: string
}

/** What a new entry is made of. */
export interface NewGuideItem {
  /** As in `GuideSection`. */
  type: number
  name: string
  content: string
  /** Days after the service, or empty. */
  at_day: number | string
  link_id?: Id
}

/** Where a computer edits a text, and the key that opens it. */
export interface EditorLink {
  url: string
  key: string
}

export interface GuidesApi {
  /** The guide of a service, of a template, or of a task. */
  '/api/mch/user/getTaskGuide': { fields: { product_id?: Id, template_id?: Id | null, id?: Id | '' }, data: TaskGuide }
  /** The top, what a folder holds, or what `keywords` finds. */
  '/api/mch/user/communicateDirectory': { fields: { id?: Id | string, template_id: Id | '', keywords?: string }, data: GuideGroup[] }
  '/api/mch/mchStore/addProductItem': Once<{ fields: { product_id: Id, product_name: string, item_info: NewGuideItem }, data: Nothing }>
  '/api/mch/mchStore/addMchTemplateItem': Once<{ fields: { temp_id: Id, item_info: NewGuideItem }, data: Nothing }>
  '/api/mch/mchStore/delProductItem': { fields: { item_id: Id, product_id: Id }, data: Nothing }
  '/api/mch/mchStore/hidePlatformItem': { fields: { item_id: Id }, data: Nothing }
  /** An empty `name` keeps the title. */
  '/api/mch/user/submitCustomItem': { fields: { item_id: Id, content: string, name?: string, link_id?: Id }, data: Nothing }
  '/api/mch/user/getItemEditorLink': { fields: { item_id: Id }, data: EditorLink }
  '/api/mch/user/getItemInfoByKey': { fields: { key: string }, data: { content: string } }
  '/api/mch/school/genEditorLink': { fields: { content: string }, data: EditorLink }
  '/api/mch/school/getEditorContent': { fields: { key: string }, data: { content: string } }
  '/api/mch/school/getMchCourse': { fields: { page: number, limit: number }, data: { data: CourseRef[] } }
  '/api/mch/media/getMchMediaCatalog': { fields: { page: number, limit: number }, data: { data: MaterialRef[] } }
}
