/*
 * Manages the teaching content of a merchant: courses, and the channels and camps that arrange
 * them in chapters. Lists and single records come through ownOf and ownOne, which limit them to
 * the merchant that collegeManager names, and forms pass through taught and then write. Chapters
 * store just course ids, so chapterList looks up the titles when reading and saveChapters filters
 * the ids when saving. Changes to the content end in a call of restOrGoOn, which brings the
 * training in line with it.
 */
import type { ChapterDraft, Draft, Taught, TeachingApi } from '../../contract/teaching'
import { num, pageOf, refuse, type Answers } from '../answers'
import { made, once } from '../once'
import { collegeManager } from '../rules/college'
import { restOrGoOn } from '../rules/training'
import type { Session } from '../session'
import { nextId, replaced } from '../world'
import type { Audience, Camp, Channel, Chapter, Course } from '../world/college'

const TEXT = 1
const NAMED = 4

/**
 * An empty path stays empty instead of becoming an address.
 */
const pictureOf = (session: Session, path: string) => path && session.picture(path)

/** What the merchant's managers of the college look after, the newest first. */
function ownOf<Row extends { id: number, mch_id: number }>(session: Session, rows: Row[]) {
  const { mch_id } = collegeManager(session)
  // filter makes a new array, so sort does not disturb the stored order.
  return rows.filter(row => row.mch_id === mch_id).sort((one, other) => other.id - one.id)
}

function ownOne<Row extends { id: number, mch_id: number }>(session: Session, rows: Row[], id: unknown) {
  // The records of another merchant are refused in the same way as deleted ones.
  return ownOf(session, rows).find(row => row.id === num(id)) ?? refuse('该内容已被删除')
}

/** The fields that every form has. What nobody chose is valid, and for everybody. */
function taught({ world }: Session, mch_id: number, form: Draft<Taught>) {
  // People are kept just for rule 4, and just if they belong to the merchant: 7 and 999 become 7
  // if nobody there has id 999. Under another rule the list is emptied, so a former choice does
  // not linger.
  const rule_type = num(form.rule_type, 1)
  return {
    title: String(form.title ?? '').trim() || refuse('请填写名称'),
    description: String(form.description ?? ''), showdetail: String(form.showdetail ?? ''),
    status: num(form.status, 1), rule_type,
    user_ids: rule_type === NAMED ? (form.user_ids ?? []).map(Number).filter(id => world.people.some(one => one.id === id && one.mch_id === mch_id)) : [],
  }
}

/** Those who are named in a rule, for the form. */
function namedIn({ world }: Session, { user_ids }: Audience) {
  // user_arr follows the order of world.people and skips ids without a person, while user_ids is
  // returned as stored.
  const user_arr = world.people.filter(({ id }) => user_ids.includes(id)).map(({ id, nickname }) => ({ id, user_name: nickname }))
  return { user_ids, user_arr }
}

function chapterList({ world }: Session, { id: sp_id, chapters }: Channel | Camp): ChapterDraft[] {
  return chapters.map(({ id, title, courses }) => {
    // filter yields the courses in the order of world.courses, so they are sorted back by their
    // place in the chapter: stored ids 5 and 2 may be found as 2, 5 and end as 5, 2.
    const list = world.courses.filter(course => courses.includes(course.id)).sort((one, other) => courses.indexOf(one.id) - courses.indexOf(other.id)).map(course => ({ list_id: course.id, title: course.title }))
    // ids is taken from list, so the two agree and a course that is gone is missing from both.
    return { id, title, sp_id, ids: list.map(({ list_id }) => list_id), list }
  })
}

/** Chapters keep their ids; a course stands once in each, and one that was deleted meanwhile is left out. */
function saveChapters(session: Session, container: Channel | Camp, given: ChapterDraft[] | undefined) {
  const { channels, camps, courses } = session.world
  // A missing list must not pass for an empty one, which is a valid way to say that no chapters
  // are left.
  if (!Array.isArray(given)) refuse('没有收到章节，请重试')
  // Courses of the container's own merchant; ids outside this set are dropped below without an
  // error.
  const own = new Set(courses.filter(({ mch_id }) => mch_id === container.mch_id).map(({ id }) => id))
  // Ids 3, 3 and 9 become a single 3 if course 9 is gone. The last argument covers the chapters of
  // all channels and camps, not just this container's, since chapter ids are drawn across both.
  container.chapters = replaced<Chapter, ChapterDraft>(container.chapters, given, ({ id }) => num(id), ({ title, ids }) => ({
    title: String(title ?? ''),
    courses: [...new Set((ids ?? []).map(Number))].filter(course => own.has(course)),
  }), [...channels, ...camps].flatMap(({ chapters }) => chapters))
  restOrGoOn(session.world)
  return '保存成功'
}

/** Changes a record, or adds a new one. */
function write<Row extends { id: number, mch_id: number }>(session: Session, rows: Row[], id: unknown, change: Partial<Row>, make: () => Row) {
  // With an id the record must exist and belong to the merchant; without one, a record that an
  // earlier attempt added is updated instead of adding another.
  const known = num(id) ? ownOne(session, rows, id) : made(session, rows)
  // Fields missing from change, such as mch_id and chapters, survive an edit. make runs just for a
  // new record, so no id is drawn for an edit.
  if (known) Object.assign(known, change)
  else rows.push(make())
  restOrGoOn(session.world)
  // Goes by the id that was sent, so a repeated addition is still reported as an addition.
  return num(id) ? '修改成功' : '添加成功'
}

/**
 * Channels and camps draw from one sequence, so an id belongs to one container across both lists.
 */
const containerId = ({ world }: Session) => nextId([...world.channels, ...world.camps])

export const teaching: Answers<TeachingApi> = {
  '/api/mch/school/categoryList': ({ page, limit, title }, session) => {
    const rows = ownOf(session, session.world.channels).filter(channel => channel.title.includes(String(title ?? '')))
    // dataCount is the number of matches before paging.
    return {
      dataCount: rows.length,
      list: pageOf(rows, page, limit).map((channel) => {
        const { id, cate_picture, title, channel_type, rule_type, status, chapters } = channel
        return { id, cate_picture: pictureOf(session, cate_picture), title, channel_type, rule_type, status, chapterListCount: chapters.length, chapterList: chapterList(session, channel) }
      }),
    }
  },

  '/api/mch/school/categoryDetail': ({ id }, session) => {
    // Takes the merchant and the chapters out of the reply; the two unused names exist just for
    // that.
    const { mch_id: _, chapters: __, ...channel } = ownOne(session, session.world.channels, id)
    // The picture's address has to come after the spread, which would otherwise put the stored
    // path back. The reply is an array with one record.
    return [{ ...channel, ...namedIn(session, channel), cate_picture: pictureOf(session, channel.cate_picture), price: '', url: '' }]
  },

  '/api/mch/school/categoryEdit': once((form, session) => {
    const { mch_id } = collegeManager(session)
    // Absent fields are written as their defaults, so an edit has to send the whole form: without
    // a start_time the stored one becomes ''.
    const change = {
      ...taught(session, mch_id, form),
      channel_type: num(form.channel_type, 1), sort: num(form.sort), subscribe_num: num(form.subscribe_num), showstatus: num(form.showstatus, 1),
      start_time: String(form.start_time ?? ''), end_time: String(form.end_time ?? ''), cate_picture: String(form.cate_picture ?? ''),
    }
    // A new channel starts without chapters, which are saved separately by ChapterEdit.
    return write<Channel>(session, session.world.channels, form.id, change, () => ({ ...change, id: containerId(session), mch_id, chapters: [] }))
  }),

  '/api/mch/school/categoryDel': ({ id }, session) => {
    const { world } = session
    const gone = ownOne(session, world.channels, id)
    world.channels = world.channels.filter(channel => channel !== gone)
    restOrGoOn(world)
    return '删除成功'
  },

  '/api/mch/school/ChapterEdit': ({ id, chapter }, session) => saveChapters(session, ownOne(session, session.world.channels, id), chapter),

  '/api/mch/school/CourseList': ({ page, limit, goodtype, search }, session) => {
    const words = String(search ?? '').trim()
    // Splits courses into text and everything else. Asking for goodtype 2 also returns one of type
    // 3, and asking for none returns the text courses.
    const rows = ownOf(session, session.world.courses).filter(course => (course.goodtype === TEXT) === (num(goodtype, TEXT) === TEXT) && course.title.includes(words))
    return {
      dataCount: rows.length,
      list: pageOf(rows, page, limit).map(({ id, pictures, title, goodtype, status, views }) => ({ id, pictures: pictureOf(session, pictures), title, goodtype, status, views })),
    }
  },

  '/api/mch/school/CourseListSelect': (_, session) => ({ list: ownOf(session, session.world.courses).map(({ id, title }) => ({ id, name: title })) }),

  '/api/mch/school/courseDetail': ({ id }, session) => {
    // The creation time stays out of the reply along with the merchant.
    const { mch_id: _, created: __, ...course } = ownOne(session, session.world.courses, id)
    return [{
      ...course, ...namedIn(session, course), pictures: pictureOf(session, course.pictures), url: pictureOf(session, course.url),
      categorys: [], subscribe_num: 0, allow_download: '',
    }]
  },

  '/api/mch/school/courseEdit': once((form, session) => {
    const { mch_id } = collegeManager(session)
    const change = {
      ...taught(session, mch_id, form),
      goodtype: num(form.goodtype, TEXT), views: num(form.views), is_comment: num(form.is_comment, 1), is_recommend: num(form.is_recommend),
      pictures: String(form.pictures ?? ''), url: String(form.url ?? ''),
    }
    // The creation time is set here once and is not part of change, so later edits keep it.
    return write<Course>(session, session.world.courses, form.id, change, () => ({ ...change, id: nextId(session.world.courses), mch_id, created: new Date() }))
  }),

  '/api/mch/school/courseDel': ({ id }, session) => {
    const { world } = session
    const gone = ownOne(session, world.courses, id)
    world.courses = world.courses.filter(course => course !== gone)
    restOrGoOn(world)
    // Removes the id from the chapters of both channels and camps, so that none keeps a course
    // that no longer exists.
    for (const chapter of [...world.channels, ...world.camps].flatMap(({ chapters }) => chapters)) chapter.courses = chapter.courses.filter(course => course !== gone.id)
    return '删除成功'
  },

  '/api/mch/school/specialTrainingList': ({ page, limit, title }, session) => {
    const rows = ownOf(session, session.world.camps).filter(camp => camp.title.includes(String(title ?? '')))
    return {
      dataCount: rows.length,
      list: pageOf(rows, page, limit).map((camp) => {
        const { id, cate_picture, title, task_mode, rule_type, status } = camp
        const stages = chapterList(session, camp)
        // chapterCount adds up the courses in the chapters, not the chapters: two with 3 and 2
        // courses give 5. A course that stands in both counts twice.
        return { id, cate_picture: pictureOf(session, cate_picture), title, task_mode, rule_type, status, switchStatus: status, chapterCount: stages.flatMap(({ ids }) => ids).length, chapterList: stages }
      }),
    }
  },

  '/api/mch/school/specialTrainingDetail': ({ id }, session) => {
    // Chapters are not part of this form and are saved through specialTrainingChapterSave.
    const { mch_id: _, chapters: __, ...camp } = ownOne(session, session.world.camps, id)
    return [{ ...camp, ...namedIn(session, camp), cate_picture: pictureOf(session, camp.cate_picture), price: '' }]
  },

  '/api/mch/school/specialTrainingSave': once((form, session) => {
    const { mch_id } = collegeManager(session)
    // As with channels, a field left out of the form falls back to its default instead of keeping
    // the stored value.
    const change = {
      ...taught(session, mch_id, form),
      task_mode: num(form.task_mode, 2), comment_mode: num(form.comment_mode, 2),
      start_time: String(form.start_time ?? ''), end_time: String(form.end_time ?? ''), cate_picture: String(form.cate_picture ?? ''),
    }
    return write<Camp>(session, session.world.camps, form.id, change, () => ({ ...change, id: containerId(session), mch_id, chapters: [] }))
  }),

  '/api/mch/school/specialTrainingDel': ({ id }, session) => {
    const { world } = session
    const gone = ownOne(session, world.camps, id)
    // The chapters live inside the camp and go with it, while the courses they name remain.
    world.camps = world.camps.filter(camp => camp !== gone)
    restOrGoOn(world)
    return '删除成功'
  },

  '/api/mch/school/specialTrainingChapterSave': ({ id, chapter }, session) => saveChapters(session, ownOne(session, session.world.camps, id), chapter),
}
