import type { Id, Nothing, Once } from './envelope'
import type { ScoreReward } from './rewards'
import type { ServiceProduct } from './services'

/** 1 plan of the day, 2 its summary, 3 hygiene check. */
export type ReportKind = 1 | 2 | 3

/** Which reports somebody has sent today. */
export interface WorkFinishStatus {
  status_1: boolean
  status_2: boolean
  status_3: boolean
}

export interface WorkTemplate {
  id: Id
  name: string
  type: number
  /** 1: it serves every merchant. */
  is_platform: number
}

/** One field of a template, or of a report that is being written. */
export interface WorkTemplateField {
  /** 0: a photo that the server does not know yet. */
  field_id: Id
  /** Names a figure that is counted together, such as "customer_num"; most fields have none. */
  field: string
  name: string
  /** "number" or "textarea". Others show their name alone. */
  field_type: string
  is_must: number
  /** What it begins with. Of a month's figure: all but today's. Of a photo: the sample. */
  value: string | number
}

/** Fields under one title. */
export interface WorkTemplateGroup {
  group: string
  sublist: WorkTemplateField[]
}

/** One of today's appointments as the book has it. */
export interface TodayAppointment {
  id: Id
  consumerName: string
  consumerId: Id | undefined
  /** Times of day, such as "09:30". */
  s_time: string
  e_time: string
  product_arr: ServiceProduct[]
  /** What is planned to be sold. */
  sale_plan: string[]
}

/** An appointment in a plan of the day. */
export interface PlanRow extends Omit<TodayAppointment, 'sale_plan'> {
  sale_plan: string
  /** Its number among those that are left; 0 when it was deleted. */
  indexNum: number
  is_del?: boolean
}

/** A photo of a hygiene check: the sample, and what was taken. */
export interface HygienePhoto extends WorkTemplateField { img: string }

export interface WrittenReport {
  type: number
  template_id: Id
  mch_store_id: Id | ''
  details_info: { group: string, sublist: (WorkTemplateField | HygienePhoto)[] }[]
  file_path: string[] | ''
  /** Of a plan: its appointments, with those that were deleted. */
  appoint_data?: PlanRow[] | ''
}

export interface ReportComment {
  id: Id
  user_name: string
  content: string
  /** Whoever asks may delete it. */
  is_del: number
}

/** A report as it is read. */
export interface WorkReport {
  id: Id
  type: number
  user_name: string
  created_at: string
  mch_store_name: string
  appoint_info: {
    consumerName: string
    /** `status` 1: it is done by now. */
    product_arr: { product_name: string, status: number }[]
    sale_plan: string
  }[]
  details_info: {
    group: string
    /** Of a photo `default_value` is the sample. */
    sublist: { field_name: string, value: string, default_value: string }[]
  }[]
  file_path: string[]
  is_best: number
  /** Whoever asks may delete it. */
  is_del: number
  is_like: number
  like_num: number
  comment_arr: ReportComment[]
}

/** A picture or film that was sent with a report. */
export interface ReportFile {
  id: Id
  file_path: string
  created_at: string
  user_name: string
}

/** Reports of a store, a member of staff or some days, with a word in them. What is empty does not count. */
export interface ReportFilter {
  page: number
  limit?: number
  user_id?: Id | '' | null
  mch_store_id?: Id | '' | null
  /** Days such as "2024-5-1". */
  s_date?: string | null
  e_date?: string | null
  search?: string
  by?: ''
}

/** Of a plan or a summary the fields, of a hygiene check the photos, in their order. */
export interface EditedTemplate {
  id: Id
  name: string
  field_ids?: Id[]
  must_field_ids?: Id[]
  mch_store_id?: Id | ''
  field_list?: WorkTemplateField[]
}

/** Writing reports, and their templates. */
export interface ReportsApi {
  /** 0: none was used yet. */
  '/api/mch/work/getLastWorkTemplateId': { fields: { type: number }, data: { template_id?: Id } }
  '/api/mch/work/getWorkTemplateList': { fields: { mch_store_id: Id | '', type: number }, data: WorkTemplate[] }
  '/api/mch/work/getWorkTemplateInfo': { fields: { template_id: Id }, data: WorkTemplateGroup[] }
  '/api/mch/work/setWorkTemplateInfo': { fields: EditedTemplate, data: Nothing }
  '/api/mch/work/delWorkTemplateInfo': { fields: { template_id: Id }, data: Nothing }
  /** A field of the merchant's own, for any template. */
  '/api/mch/work/addMchCustomWorkField': Once<{ fields: { name: string }, data: WorkTemplateField }, 'name'>
  '/api/mch/user/getTodayAppointmentList': { fields: Nothing, data: TodayAppointment[] }
  '/api/mch/work/submitWorkReportInfo': Once<{ fields: WrittenReport, data: Nothing, more: { score_info: ScoreReward } }, 'type'>
  '/api/mch/work/getWorkReportFileList': { fields: { page: number, limit: number, mch_store_id: Id | '' }, data: { data: ReportFile[] } }
}

/** Reading them. Likes and comments name a report by `type` 3. */
export interface ReportFeedApi {
  '/api/mch/work/getWorkReportFinishStatus': { fields: Nothing, data: WorkFinishStatus }
  '/api/mch/work/getWorkReportList': { fields: ReportFilter, data: { data: WorkReport[] } }
  '/api/mch/work/delWorkReportInfo': { fields: { report_id: Id }, data: Nothing }
  /** `status` 1: it is liked now. */
  '/api/mch/employee/clickLike': { fields: { join_id: Id, type: 3 }, data: { status: number } }
  '/api/mch/employee/addEmployeeComment': Once<{ fields: { join_id: Id, type: 3, content: string }, data: { comment_id: Id } }, 'join_id' | 'content'>
  '/api/mch/employee/delEmployeeComment': { fields: { comment_id: Id }, data: Nothing }
}
