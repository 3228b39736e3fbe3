import type { Code, Codeless, Extra, Id, Nothing, Once } from './envelope'

/** A channel of the college, as learners find it. */
export interface ChannelRow {
  id: Id
  /** Rows without one are not drawn. */
  status: number
  cate_picture: string
  title: string
  description: string
  course_count: number
  subscribe_num: number
}

/** A course in a list: in the chapter `spc_id` of the channel or camp `sp_id`. */
export interface CourseRow {
  id: Id
  sp_id: Id
  spc_id: Id
  title: string
}

/** A course as the college's first page lists it. */
export interface NewCourse extends CourseRow {
  status: number
  pictures: string
  description: string
  views: number
}

export interface DocumentRow extends CourseRow {
  status: number
  /** Its chapter. */
  chapter_name: string
  views: number
}

/** A course as its channel lists it. */
export interface ChannelCourse extends CourseRow {
  pictures: string
  description: string
  create_time?: string
  /** Who shared it. */
  username?: string
  /** 1 red, 0 black. */
  color_type?: number
}

export interface ChannelGroup<Row> {
  channelType: number
  list: Row[]
}

/** What the college's first page shows. */
export interface CollegeHome {
  banners: { list: { pic: string }[] }
  /** Cooperations. */
  lecturer: ChannelGroup<Omit<ChannelRow, 'subscribe_num'>>
  /** The company itself. */
  corporate: ChannelGroup<Omit<ChannelRow, 'course_count'>>
  series: ChannelGroup<Omit<ChannelRow, 'description'>>
  course: ChannelGroup<NewCourse>
  /** Documents, page by page. */
  tools: ChannelGroup<DocumentRow>
}

/** What a search of the college finds: all channels, and the courses page by page. */
export interface CollegeFinds {
  channels?: ChannelRow[]
  list: NewCourse[]
  dataCount?: number
}

/** A training camp in a list, with what the learner has done of it. */
export interface CampSummary {
  id: Id
  title: string
  cate_picture: string
  tasknum: number
  join_num: number
  /** 0 to 100. */
  percent: number
  doneNum: number
}

/** A course among the contents of a channel or a camp. */
export interface LessonRow {
  /** The course. */
  list_id: Id
  sp_id: Id
  spc_id: Id
  /** 1 camp, 2 channel. */
  sp_type: number
  title: string
  pictures: string
  create_time: string
  /** It is one of the learner's favourites. */
  star_status?: boolean
  /** The learner may open it. */
  is_study: boolean
}

/** What a camp and a channel have in common: where learning goes on, and where it begins. */
interface Container {
  id: Id
  title: string
  cate_picture: string
  /** 0 without one. */
  learning_id: Id
  first_id: Id
  sp_type: number
}

export interface CampView extends Container {
  lcl_id: Id
  /** The learner. */
  realname: string
  percent: number
  doneNum: number
  tasknum: number
  chapter: { title: string, chapterlist: LessonRow[] }[]
}

export interface ChannelView extends Container {
  lcl_id?: Id
  chapterCount: number
  subscribe_num?: number
  /** HTML. */
  showdetail: string
  star_status?: boolean
  chapterList: { title: string, list: LessonRow[] }[]
}

/** A chapter of a channel, with the first of its courses. */
export interface ChannelChapter {
  id: Id
  title: string
  sp_id: Id
  /** All its courses. */
  ids: Id[]
  /** Its own type; 0 for that of the channel. */
  channel_type: number
  list: ChannelCourse[]
}

export interface ChannelInfo {
  cate_picture: string
  channel_type: number
  dataCount: number
  chapter: ChannelChapter[]
}

/** One course, as its page shows it. */
export interface CourseView {
  id: Id
  title: string
  /** 1 text and pictures, 3 film, 8 document. */
  goodtype: number
  url: string
  /** HTML. */
  showdetail: string
  /** The channel or camp that it belongs to; 0 without one. */
  category: Id
  category_title: string
  /** 1 camp, 2 channel. */
  sp_type: number
  /** Goes back with learning records, favourites and comments. */
  lcl_id: Id
  is_collect: number
  collect_id: Id
  /** A training plan has it already. */
  is_practice: number
  mch_id: Id
  /** 0: it takes no comments. */
  is_comment: Code | undefined
}

export interface CommentReply {
  user_info: { user_name: string }
  replyContent: string
}

/** 1 a summary, 2 a check-in by voice or by film. */
export type CommentKind = 1 | 2

export interface CourseComment {
  comment_id: Id
  type: CommentKind
  content: string
  voice: string
  /** Seconds. */
  voice_duration: number
  video: string[]
  user_info?: { headimgurl: string, user_name: string }
  create_time: string
  /** The reader may delete it. */
  display: boolean
  reply_list: CommentReply[]
}

/** A ready-made channel for the college. */
export interface CourseTemplate {
  id: Id
  title: string
  description: string
  chapter_list: { title: string }[]
}

export interface TemplateGroup {
  title: string
  list: CourseTemplate[]
}

export interface Answer {
  id: Id
  user_name: string
  create_time: string
  content: string
  /** It was accepted. */
  is_great: boolean
}

export interface QuestionRow {
  id: Id
  create_user_name: string
  create_time: string
  content: string
  view: number
  comment_count: number
  collect: number
}

export interface Question extends QuestionRow {
  star_status: boolean
  comment_list: Answer[]
}

/** Where a course is opened: the channel or camp, and its chapter. */
interface CoursePlace {
  sp_id?: Id
  spc_id?: Id
  id: Id
}

export interface CollegeApi {
  '/api/mch/school/appIndex': { fields: { banner_pos_id: number, is_boss: number, page: number, limit: number }, data: CollegeHome }
  '/api/mch/school/search': Extra<{ fields: { title: string, page: number, limit: number }, data: CollegeFinds }>
  /** 0 all camps, 1 those under way, 2 those that are done. */
  '/api/mch/school/appSpecialList': { fields: { page: number, limit: number, type: number }, data: CampSummary[] }
  '/api/mch/school/appSpecialDetail': { fields: { id: Id }, data: CampView }
  '/api/mch/school/appChannelDetail': Extra<{ fields: { id: Id }, data: ChannelView }>
  /** The channels of a type, or all. */
  '/api/mch/school/category': { fields: { channel_type: Id | null, is_boss: number }, data: { list: { id: Id, title: string }[] } }
  '/api/mch/school/categoryInfo': { fields: { id: Id }, data: ChannelInfo }
  '/api/mch/school/course': { fields: { page: number, limit: number, spc_id: Id, sp_id: Id }, data: { list: ChannelCourse[], dataCount?: number } }

  '/api/mch/school/courseInfo': Codeless<{ fields: CoursePlace & { type?: string }, data: CourseView }>
  /** `start_time` in ms, `end_time` the place in the film in seconds, or empty. */
  '/api/mch/school/learningRecords': { fields: { lcl_id: Id, sp_type?: number, start_time: number, end_time: number | '', learning_time: number }, data: Nothing }
  /** Without `collect_id` the course becomes a favourite. */
  '/api/mch/school/coursecollect': { fields: { sp_id?: Id, lcl_id?: Id, course_id?: Id, collect_id?: Id }, data: { collect_id: Id } | undefined }
  '/api/mch/school/courseCommentList': {
    fields: CoursePlace & { page: number, limit: number, title: string, type: CommentKind, user_id: Id, is_boss: number }
    data: { dataCount?: number, list: CourseComment[] }
  }
  '/api/mch/school/coursecommentSave': Once<{
    fields: { sp_id?: Id, lcl_id: Id, course_id: Id, type: CommentKind, voice: string, video: { url: string, duration: number }[], content: string, voice_duration: number }
    data: Nothing
  }, 'type' | 'content' | 'voice' | 'video'>
  '/api/mch/school/coursecommentReply': Once<{ fields: { comment_id: Id, content: string }, data: Nothing }, 'comment_id' | 'content'>
  '/api/mch/school/coursecommentDel': { fields: { comment_id: Id }, data: Nothing }

  '/api/mch/school/getTemplateList': { fields: Nothing, data: TemplateGroup[] }
  '/api/mch/school/addTemplateCourse': Once<{ fields: { id: Id }, data: Nothing }, 'id'>

  /** A favourite: 2 a channel, 3 a question. */
  '/api/mch/school/star': { fields: { type: 2 | 3, id: Id, action: 'save' | 'del' }, data: Nothing }
  /** "all", "no" for those without an answer, or a category. */
  '/api/mch/school/questionList': { fields: { where: string | Id, page: number, limit: number }, data: { list: QuestionRow[], dataCount?: number } }
  '/api/mch/school/questionDetail': { fields: { id: Id }, data: Question }
  '/api/mch/school/questionSave': Once<{ fields: { content: string, bind_tags: Id | '' }, data: Nothing }>
  '/api/mch/school/answerSave': Once<{ fields: { id: Id, content: string }, data: Nothing }>
}
