import type { Code, Id, Nothing, Once } from './envelope'

/** A form that is being filled in: numbers may stand as they were typed, and what nobody chose is empty or absent. It comes and goes back like this. */
export type Draft<Form> = { [Key in keyof Form]?: Form[Key] | (Form[Key] extends number ? string : never) | null }

/** What channels, courses and camps have in common. */
export interface Taught {
  id: Id
  title: string
  description: string
  /** HTML. */
  showdetail: string
  /** 1: valid. */
  status: number
  /** Who may see it: 1 all staff, 2 the boss, 3 who leads, 4 those that are named. */
  rule_type: number
  /** Those that are named, as they are saved and as they are loaded. */
  user_ids: Id[]
  user_arr: { id: Id, user_name: string }[]
}

export interface CollegeChannel extends Taught {
  channel_type: number
  sort: number
  subscribe_num: number
  /** 1: shown to learners. */
  showstatus: number
  /** Such as "2024-05-01 10:00:00", or empty. */
  start_time: string
  end_time: string
  cate_picture: string
  price: string
  url: string
}

export interface CollegeCourse extends Taught {
  /** 1 text and pictures, 3 film, 8 document. */
  goodtype: number
  views: number
  /** 1: open to comments. */
  is_comment: number
  /** 1: among the newest on the college's first page. */
  is_recommend: number
  pictures: string
  /** Of the film or the document. */
  url: string
  categorys: Id[]
  subscribe_num: number
  allow_download: string
}

export interface TrainingCamp extends Taught {
  /** 1 free, 2 every course opens the next one. */
  task_mode: number
  /** 1: a course counts once the learner has commented on it. */
  comment_mode: number
  start_time: string
  end_time: string
  cate_picture: string
  price: string
}

/** A chapter of a channel, or a stage of a camp. One that is new has no id yet. */
export interface ChapterDraft {
  id: Id | undefined
  title: string
  sp_id: Id
  /** Its courses, in their order. */
  ids: Id[]
  list: { list_id: Id, title: string }[]
  time_limit?: number
}

/** A channel as its managers list it. */
export interface ManagedChannel {
  id: Id
  cate_picture: string
  title: string
  channel_type: number
  rule_type: number
  /** 0: no longer valid. */
  status?: Code
  chapterListCount: number
  chapterList?: ChapterDraft[]
}

export interface ManagedCourse {
  id: Id
  pictures: string
  title: string
  goodtype: number
  status?: Code
  views: number
}

export interface ManagedCamp {
  id: Id
  cate_picture: string
  title: string
  task_mode: number
  rule_type: number
  status?: Code
  /** Its courses. */
  chapterCount: number
  chapterList?: ChapterDraft[]
  /** It goes back with the stages. */
  switchStatus?: Code
}

interface Page<Row> {
  dataCount?: number
  list: Row[]
}

/** What the managers of the college build. Saves without an id make a new record; `data` says in words what was done. */
export interface TeachingApi {
  '/api/mch/school/categoryList': { fields: { page: number, limit: number, title: string }, data: Page<ManagedChannel> }
  '/api/mch/school/categoryDetail': { fields: { id: Id }, data: Draft<CollegeChannel>[] }
  '/api/mch/school/categoryEdit': Once<{ fields: Draft<CollegeChannel>, data: string }>
  '/api/mch/school/categoryDel': { fields: { id: Id }, data: string }
  '/api/mch/school/ChapterEdit': { fields: { id: Id, chapter: ChapterDraft[] }, data: string }

  /** `goodtype`: 1 texts, 3 all others. */
  '/api/mch/school/CourseList': { fields: { page: number, limit: number, goodtype: number, title: string, search: string }, data: Page<ManagedCourse> }
  /** All of them, to choose from. */
  '/api/mch/school/CourseListSelect': { fields: Nothing, data: { list: { id: Id, name: string }[] } }
  '/api/mch/school/courseDetail': { fields: { id: Id }, data: Draft<CollegeCourse>[] }
  '/api/mch/school/courseEdit': Once<{ fields: Draft<CollegeCourse>, data: string }>
  '/api/mch/school/courseDel': { fields: { id: Id }, data: string }

  '/api/mch/school/specialTrainingList': { fields: { page: number, limit: number, title: string }, data: Page<ManagedCamp> }
  '/api/mch/school/specialTrainingDetail': { fields: { id: Id }, data: Draft<TrainingCamp>[] }
  '/api/mch/school/specialTrainingSave': Once<{ fields: Draft<TrainingCamp>, data: string }>
  '/api/mch/school/specialTrainingDel': { fields: { id: Id }, data: string }
  '/api/mch/school/specialTrainingChapterSave': { fields: { id: Id, switchStatus?: Code, chapter: ChapterDraft[] }, data: string }
}
