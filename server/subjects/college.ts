/*
 * Serves the college: channels and training camps, both built of chapters with courses, along with
 * favourites, comments, course templates and questions. What a person gets to see comes from
 * channelsOf, campsOf, coursesIn and courseOf, and finders here refuse when nothing matches. Row
 * builders then shape the found objects for the answers. Favourites of every kind share
 * collegeStars and are told apart by type, and the comments of a course are spread over summaries
 * and practices, so ids have to be distinct across those two lists.
 */
import type { ChannelRow, CollegeApi, CourseComment, LessonRow, QuestionRow } from '../../contract/college'
import { timeText } from '../../src/rules/dates'
import { num, pageOf, refuse, type Answers } from '../answers'
import { keep, once } from '../once'
import { campsOf, channelsOf, collegeManager, courseOf, coursesIn, doneBy, managesCollege, placesOf, type CoursePlace } from '../rules/college'
import { addPractice } from '../rules/practice'
import { isPlanned, obstacle } from '../rules/training'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Camp, Channel, Course, Question, Summary } from '../world/college'
import { TEMPLATES } from '../world/courseTemplates'
import type { Practice } from '../world/records'

/** What the groups of the first page hold, by the types of their channels. */
const TYPES = { lecturer: 7, corporate: 5, series: 1, course: 1, tools: 8 }
/**
 * Compared with the goodtype of a course. TYPES.tools is the same number, but it is the type of a
 * channel.
 */
const DOCUMENT = 8
const NEWEST = 6
const FIRST_OF_CHAPTER = 5

/**
 * The types under which favourites are stored in collegeStars; questions use 3. An id alone is not
 * enough there, since channel 4 and course 4 may both be kept.
 */
const COURSE = 1
const CHANNEL = 2

const dayOf = (time: Date) => timeText(time).slice(0, 10)
/**
 * An empty path is handed back as it is and never reaches session.picture.
 */
const pictureOf = (session: Session, path: string) => path && session.picture(path)
/**
 * Somebody who is no longer among the people gets an empty name, so old questions and replies can
 * still be listed.
 */
const nameOf = ({ world }: Session, user_id: number) => world.people.find(({ id }) => id === user_id)?.nickname ?? ''

/**
 * Gives the stored favourite or undefined. Callers use it as a yes or no, for its id, and to avoid
 * keeping the same thing twice.
 */
function favourite({ world, person }: Session, type: number, join_id: number) {
  return world.collegeStars.find(one => one.user_id === person.id && one.type === type && one.join_id === join_id)
}

function channelRow(session: Session, channel: Channel): ChannelRow {
  const { id, status, cate_picture, title, description, subscribe_num, chapters } = channel
  // Places are counted, not different courses: one that stands in two chapters counts twice.
  // coursesIn decides what counts for this session.
  return { id, status, cate_picture: pictureOf(session, cate_picture), title, description, subscribe_num, course_count: chapters.flatMap(chapter => coursesIn(session, chapter)).length }
}

/**
 * The place is passed in because one course can stand in several chapters, and the row must name
 * the one it is listed under.
 */
function courseRow(session: Session, course: Course, { container, chapter }: CoursePlace) {
  const { id, status, title, description, pictures, views, created } = course
  return {
    id, status, title, description, views, sp_id: container.id, spc_id: chapter.id, chapter_name: chapter.title,
    pictures: pictureOf(session, pictures), create_time: timeText(created), username: '', color_type: 0,
  }
}

/** Every course of the channels that somebody may see, each where it stands first. */
function coursesOfChannels(session: Session, wanted: (course: Course) => boolean) {
  // A Map keeps the sequence in which courses were first met. Course 5 in chapters 1 and 3 gives
  // one row, with the chapter id 1, because the later place finds it already there.
  const found = new Map<number, ReturnType<typeof courseRow>>()
  for (const container of channelsOf(session)) {
    for (const chapter of container.chapters) {
      for (const course of coursesIn(session, chapter).filter(wanted)) {
        if (!found.has(course.id)) found.set(course.id, courseRow(session, course, { container, chapter }))
      }
    }
  }
  return [...found.values()]
}

/**
 * A channel that does not exist and one that is closed to the person get the same refusal.
 */
const channelOf = (session: Session, id: unknown) => channelsOf(session).find(channel => channel.id === num(id)) ?? refuse('该频道未对你开放')

/** What somebody has done of a camp, and which of its courses may be opened. */
function progress(session: Session, camp: Camp) {
  // One entry per place of a course, in the sequence of the camp. That sequence matters, since the
  // next course is picked from it.
  const tasks = camp.chapters.flatMap(chapter => coursesIn(session, chapter).map(course => ({ chapter, course, done: doneBy(session, camp, course.id).has(session.person.id) })))
  const doneNum = tasks.filter(({ done }) => done).length
  const next = tasks.find(({ done }) => !done)
  // With task_mode 1 every course is open. Otherwise the finished ones are, and the first
  // unfinished one. Of A, B, C and D with A and C done, next is B, so A, B and C are open and D is
  // not.
  const studied = tasks.filter(task => camp.task_mode === 1 || task.done || task === next).map(({ chapter, course }) => `${chapter.id}-${course.id}`)
  // Rounding down keeps 100 for a finished camp: 2 of 3 gives 66. A camp without courses has 0 and
  // avoids a division by zero. learning_id is 0 before the first course is done and again after
  // the last, so callers fall back to first_id.
  return {
    tasknum: tasks.length, doneNum, percent: tasks.length ? Math.floor(doneNum * 100 / tasks.length) : 0,
    learning_id: doneNum && next ? next.course.id : 0, first_id: tasks[0]?.course.id ?? 0,
    // Chapter and course are looked up as a pair, because the same course may be open in one
    // chapter and closed in another.
    opened: (chapter: number, course: number) => studied.includes(`${chapter}-${course}`),
  }
}

/**
 * Camps and channels share this. What differs is passed in: sp_type, and opened, which answers for
 * a course in a given chapter whether it can be studied.
 */
function lessons(session: Session, container: Channel | Camp, sp_type: number, opened: (chapter: number, course: number) => boolean) {
  return container.chapters.map(chapter => ({
    title: chapter.title,
    rows: coursesIn(session, chapter).map(({ id, title, pictures, created }): LessonRow => ({
      list_id: id, sp_id: container.id, spc_id: chapter.id, sp_type, title, pictures: pictureOf(session, pictures),
      create_time: dayOf(created), star_status: !!favourite(session, COURSE, id), is_study: opened(chapter.id, id),
    })),
  }))
}

/** A summary or a check-in, as the course shows it. */
function commentRow(session: Session, comment: Summary | Practice): CourseComment {
  const { id, user_id, content, comments, created } = comment
  const author = session.world.people.find(one => one.id === user_id)
  // Practices have files and summaries do not, which is how the two are told apart. A summary
  // therefore has no type here and goes out as type 1 with no voice or video.
  const [type, files] = 'files' in comment ? [comment.type, comment.files.map(file => session.picture(file))] : [undefined, []]
  // display follows the same condition as coursecommentDel, so the two must change together.
  // user_info is undefined when the author is no longer among the people.
  return {
    comment_id: id, type: type ? 2 : 1, content,
    voice: type === '语音' ? files[0] ?? '' : '', voice_duration: 'duration' in comment ? comment.duration : 0, video: type === '视频' ? files : [],
    user_info: author && { headimgurl: session.picture(author.headimgurl), user_name: author.nickname },
    create_time: timeText(created), display: user_id === session.person.id || managesCollege(session.person),
    reply_list: comments.map(reply => ({ user_info: { user_name: nameOf(session, reply.user_id) }, replyContent: reply.content })),
  }
}

/** What was left on a course that the person may open. */
function commentOf(session: Session, id: unknown) {
  const { summaries, practices } = session.world
  // Both lists are searched by the same id, summaries first. A practice without a course is not a
  // comment and is passed over.
  const comment = summaries.find(one => one.id === num(id)) ?? practices.find(one => one.course_id && one.id === num(id)) ?? refuse('该评论已被删除')
  // The result is not used; the call is there to refuse when the course is not open to the person.
  courseOf(session, comment.course_id)
  return comment
}

/** A course that takes comments. */
function openToComments(session: Session, id: unknown) {
  const course = courseOf(session, id)
  return course.is_comment ? course : refuse('该课程已关闭评论')
}

function questionRow(session: Session, question: Question): QuestionRow {
  const { id, user_id, content, view, answers, created } = question
  // Counts the favourites of everybody, whereas questionDetail's star_status concerns just the
  // person asking.
  const collect = session.world.collegeStars.filter(one => one.type === 3 && one.join_id === id).length
  return { id, create_user_name: nameOf(session, user_id), create_time: timeText(created), content, view, comment_count: answers.length, collect }
}

/**
 * Questions are shared within a merchant. questionOf searches this list too, so a question of
 * another merchant is refused like a deleted one.
 */
const questionsOf = ({ world, person }: Session) => world.questions.filter(({ mch_id }) => mch_id === person.mch_id)
const questionOf = (session: Session, id: unknown) => questionsOf(session).find(question => question.id === num(id)) ?? refuse('该问题已被删除')

export const college: Answers<CollegeApi> = {
  '/api/mch/school/appIndex': ({ page, limit }, session) => {
    const channels = channelsOf(session)
    const group = (channelType: number) => ({ channelType, list: channels.filter(({ channel_type }) => channel_type === channelType).map(channel => channelRow(session, channel)) })
    // The course group leaves out documents and shows the six newest recommended ones. They are
    // sorted by comparing create_time as text, so timeText must keep a form whose alphabetical
    // sequence is that of time. page and limit affect the tools alone.
    return {
      banners: { list: [1, 2, 3].map(at => ({ pic: session.picture(`images/banner/${at}.svg`) })) },
      lecturer: group(TYPES.lecturer),
      corporate: group(TYPES.corporate),
      series: group(TYPES.series),
      course: { channelType: TYPES.course, list: coursesOfChannels(session, ({ goodtype, is_recommend }) => goodtype !== DOCUMENT && is_recommend === 1).sort((one, other) => other.create_time.localeCompare(one.create_time)).slice(0, NEWEST) },
      tools: { channelType: TYPES.tools, list: pageOf(coursesOfChannels(session, ({ goodtype }) => goodtype === DOCUMENT), page, limit) },
    }
  },

  '/api/mch/school/search': ({ title, page, limit }, session) => {
    const words = String(title ?? '').trim().toLowerCase()
    // Upper and lower case are treated alike. A blank search finds everything, because every text
    // includes the empty one.
    const holds = (one: { title: string }) => one.title.toLowerCase().includes(words)
    const courses = coursesOfChannels(session, holds)
    // Channels are given whole; paging and dataCount concern the courses.
    return { channels: channelsOf(session).filter(holds).map(channel => channelRow(session, channel)), list: pageOf(courses, page, limit), dataCount: courses.length }
  },

  '/api/mch/school/appSpecialList': ({ page, limit, type }, session) => {
    const { world } = session
    const camps = campsOf(session).map((camp) => {
      const { tasknum, doneNum, percent } = progress(session, camp)
      // Anybody who finished at least one course of the camp has joined, and the set counts a
      // person once however many were finished.
      const joined = new Set(camp.chapters.flatMap(({ courses }) => courses).flatMap(course => [...doneBy(session, camp, course)]))
      // Counting through world.people leaves out ids that no longer belong to anybody.
      const join_num = world.people.filter(({ id }) => joined.has(id)).length
      return { id: camp.id, title: camp.title, cate_picture: pictureOf(session, camp.cate_picture), tasknum, doneNum, percent, join_num }
    })
    // The position is the type asked for: 0 everything, 1 begun but not finished, 2 finished. With
    // 2 of 5 done a camp is under 1, with 5 of 5 under 2. A camp without courses is never
    // finished, although 0 equals 0.
    const shown = [() => true, ({ doneNum, tasknum }: typeof camps[0]) => doneNum > 0 && doneNum < tasknum, ({ doneNum, tasknum }: typeof camps[0]) => tasknum > 0 && doneNum === tasknum]
    // A type outside the list falls back to showing everything.
    return pageOf(camps.filter(shown[num(type)] ?? shown[0]), page, limit)
  },

  '/api/mch/school/appSpecialDetail': ({ id }, session) => {
    const camp = campsOf(session).find(one => one.id === num(id)) ?? refuse('该训练营未对你开放')
    // opened is a function for lessons and no part of the answer, so it is split off before the
    // rest is spread.
    const { opened, ...done } = progress(session, camp)
    // lcl_id is the course to go on with: the next unfinished one, or the first when nothing or
    // everything is done.
    return {
      ...done, id: camp.id, title: camp.title, cate_picture: pictureOf(session, camp.cate_picture), realname: session.person.nickname,
      sp_type: 1, lcl_id: done.learning_id || done.first_id,
      chapter: lessons(session, camp, 1, opened).map(({ title, rows }) => ({ title, chapterlist: rows })),
    }
  },

  '/api/mch/school/appChannelDetail': ({ id }, session) => {
    const channel = channelOf(session, id)
    const { world, person } = session
    const courses = channel.chapters.flatMap(chapter => coursesIn(session, chapter))
    // learningRecords adds a course once, at its first opening, and always at the end. The last
    // match is therefore the course most recently opened for the first time, not the one last
    // visited.
    const last = world.learning.filter(({ user_id, course_id }) => user_id === person.id && courses.some(course => course.id === course_id)).pop()
    // A channel has no sequence to keep, so every course counts as open. Without any learning the
    // first course is the one to start with.
    return {
      id: channel.id, title: channel.title, cate_picture: pictureOf(session, channel.cate_picture), showdetail: channel.showdetail,
      chapterCount: courses.length, subscribe_num: channel.subscribe_num, star_status: !!favourite(session, CHANNEL, channel.id),
      learning_id: last?.course_id ?? 0, first_id: courses[0]?.id ?? 0, sp_type: 2, lcl_id: last?.course_id ?? courses[0]?.id ?? 0,
      chapterList: lessons(session, channel, 2, () => true).map(({ title, rows }) => ({ title, list: rows })),
    }
  },

  '/api/mch/school/category': ({ channel_type }, session) => ({
    list: channelsOf(session).filter(channel => !num(channel_type) || channel.channel_type === num(channel_type)).map(({ id, title }) => ({ id, title })),
  }),

  '/api/mch/school/categoryInfo': ({ id }, session) => {
    const channel = channelOf(session, id)
    const chapter = channel.chapters.map((one) => {
      const courses = coursesIn(session, one)
      // ids names every course of the chapter while list stops at FIRST_OF_CHAPTER. A chapter of 8
      // has 5 rows but 8 ids, and dataCount below adds up the ids.
      return {
        id: one.id, title: one.title, sp_id: channel.id, channel_type: 0, ids: courses.map(course => course.id),
        list: courses.slice(0, FIRST_OF_CHAPTER).map(course => courseRow(session, course, { container: channel, chapter: one })),
      }
    })
    return { cate_picture: pictureOf(session, channel.cate_picture), channel_type: channel.channel_type, dataCount: chapter.flatMap(({ ids }) => ids).length, chapter }
  },

  '/api/mch/school/course': ({ page, limit, spc_id, sp_id }, session) => {
    const container = channelOf(session, sp_id)
    const chapter = container.chapters.find(({ id }) => id === num(spc_id)) ?? refuse('该章节已被删除')
    const courses = coursesIn(session, chapter)
    return { list: pageOf(courses, page, limit).map(course => courseRow(session, course, { container, chapter })), dataCount: courses.length }
  },

  '/api/mch/school/courseInfo': ({ id, sp_id, spc_id }, session) => {
    const course = courseOf(session, id)
    const places = placesOf(session, course)
    // The place the person came from is preferred; without a chapter id, any chapter of that
    // container will do. Otherwise the first place is taken, and if there is none the category
    // fields below are 0 or empty.
    const place = places.find(({ container, chapter }) => container.id === num(sp_id) && (!num(spc_id) || chapter.id === num(spc_id))) ?? places[0]
    const kept = favourite(session, COURSE, course.id)
    // sp_type is 1 for a camp, recognised by its task_mode, 2 for a channel and 0 for a course
    // without a place.
    return {
      id: course.id, title: course.title, goodtype: course.goodtype, url: pictureOf(session, course.url), showdetail: course.showdetail, mch_id: course.mch_id,
      category: place?.container.id ?? 0, category_title: place?.container.title ?? '', sp_type: place ? 'task_mode' in place.container ? 1 : 2 : 0,
      lcl_id: course.id, is_collect: kept ? 1 : 0, collect_id: kept?.id ?? 0, is_practice: isPlanned(session, { course_id: course.id }) || obstacle(session.world, { type: 1, join_id: course.id }) ? 1 : 0, is_comment: course.is_comment,
    }
  },

  '/api/mch/school/learningRecords': ({ lcl_id }, session) => {
    const { world, person } = session
    const course = courseOf(session, lcl_id)
    // Leaving here on a repeated opening means that views counts people and not openings.
    if (world.learning.some(one => one.user_id === person.id && one.course_id === course.id)) return {}
    world.learning.push({ user_id: person.id, course_id: course.id, created: new Date() })
    course.views++
    return {}
  },

  '/api/mch/school/coursecollect': ({ course_id, collect_id }, session) => {
    const { world, person } = session
    // A collect_id means that the favourite is to be removed. Both its id and its owner must
    // match, so somebody else's favourite stays.
    if (num(collect_id)) {
      world.collegeStars = world.collegeStars.filter(one => one.id !== num(collect_id) || one.user_id !== person.id)
      return { collect_id: 0 }
    }
    const { id: join_id } = courseOf(session, course_id)
    // Keeping a course again gives back the id it already has, and no second entry arises.
    const known = favourite(session, COURSE, join_id)
    const kept = known ?? { id: nextId(world.collegeStars), user_id: person.id, type: COURSE, join_id }
    if (!known) world.collegeStars.push(kept)
    return { collect_id: kept.id }
  },

  '/api/mch/school/courseCommentList': ({ id, type, page, limit }, session) => {
    const { summaries, practices } = session.world
    const course = courseOf(session, id)
    const left: (Summary | Practice)[] = num(type) === 2 ? practices : summaries
    // filter made a new array, so sorting leaves the stored list alone. Comments of the same
    // moment are put in sequence by id, the higher first, which keeps the pages steady.
    const rows = left.filter(({ course_id }) => course_id === course.id).sort((one, other) => other.created.getTime() - one.created.getTime() || other.id - one.id)
    return { dataCount: rows.length, list: pageOf(rows, page, limit).map(comment => commentRow(session, comment)) }
  },

  '/api/mch/school/coursecommentSave': once(({ course_id, type, content, voice, voice_duration, video = [] }, session) => {
    const { world, person } = session
    const course = openToComments(session, course_id)
    if (num(type) === 2) {
      // A recording or at least one video is required. If both are sent, the voice is stored and
      // the videos are not.
      if (!voice && !video.length) refuse('请先录音或上传视频')
      return addPractice(session, voice ? '语音' : '视频', voice ? [{ url: voice, duration: voice_duration }] : video, { course_id: course.id })
    }
    const text = String(content ?? '').trim()
    if (!text) refuse('请输入内容')
    // The id is counted over both lists, because commentOf finds a comment by its id alone and
    // would otherwise meet the wrong one.
    keep(session, world.summaries, { content: text }, () => ({ id: nextId([...world.summaries, ...world.practices]), course_id: course.id, user_id: person.id, comments: [], created: new Date() }))
    return {}
  }),

  '/api/mch/school/coursecommentReply': once(({ comment_id, content }, session) => {
    const { world, person } = session
    const comment = commentOf(session, comment_id)
    // An old comment can still be found after its course was closed to comments, so that is
    // checked separately before a reply.
    openToComments(session, comment.course_id)
    const text = String(content ?? '').trim()
    if (!text) refuse('请输入内容')
    // Replies are numbered over records, practices and summaries together, not within one comment.
    const known = [...world.records, ...world.practices, ...world.summaries].flatMap(({ comments }) => comments)
    keep(session, comment.comments, { content: text }, () => ({ id: nextId(known), user_id: person.id }))
    return {}
  }),

  '/api/mch/school/coursecommentDel': ({ comment_id }, session) => {
    const { world, person } = session
    const comment = commentOf(session, comment_id)
    if (comment.user_id !== person.id && !managesCollege(person)) refuse('只能删除自己的评论')
    // The comment is in one of the two lists. It is removed by identity, so filtering the other
    // changes nothing, and there is no need to know its kind.
    world.summaries = world.summaries.filter(one => one !== comment)
    world.practices = world.practices.filter(one => one !== comment)
    return {}
  },

  '/api/mch/school/getTemplateList': (_, session) => {
    // Called for its refusal; the templates are the same for every manager.
    collegeManager(session)
    return TEMPLATES
  },

  '/api/mch/school/addTemplateCourse': once(({ id }, session) => {
    const { world } = session
    const { mch_id } = collegeManager(session)
    const template = TEMPLATES.flatMap(({ list }) => list).find(one => one.id === num(id)) ?? refuse('该模板已下架')
    // Spread into the courses and into the channel, so that both belong to the same merchant and
    // carry the same rule for who sees them.
    const everybody = { mch_id, rule_type: 1, user_ids: [], status: 1 }
    const chapters = template.chapter_list.map(({ title }) => {
      const course = {
        ...everybody, id: nextId(world.courses), title, goodtype: 1, url: '', description: template.description, pictures: '',
        showdetail: `<p>${title}</p>`, views: 0, is_comment: 1, is_recommend: 0, created: new Date(),
      }
      // Stored inside the loop, so the next title's id is counted with this course already in the
      // list.
      world.courses.push(course)
      return { id: nextId([...world.channels, ...world.camps].flatMap(({ chapters }) => chapters)), title, courses: [course.id] }
    })
    // The channel's id is counted over camps as well, because courseInfo recognises a container by
    // its id without asking for its kind.
    world.channels.push({
      ...everybody, id: nextId([...world.channels, ...world.camps]), channel_type: 1, title: template.title, description: template.description, cate_picture: '', showdetail: '',
      sort: 0, subscribe_num: 0, showstatus: 1, start_time: '', end_time: '', chapters,
    })
    return {}
  }),

  '/api/mch/school/star': ({ type, id, action }, session) => {
    const { world, person } = session
    const kept = num(type) === CHANNEL ? channelOf(session, id) : questionOf(session, id)
    const known = favourite(session, num(type), kept.id)
    // Saving what is already kept adds nothing. Removing what is not kept is harmless too, since
    // the filter below then compares with undefined.
    if (action === 'save' && !known) world.collegeStars.push({ id: nextId(world.collegeStars), user_id: person.id, type: num(type), join_id: kept.id })
    if (action === 'del') world.collegeStars = world.collegeStars.filter(one => one !== known)
    // Channels alone have subscribe_num. The count moves when the state really changes: the first
    // save adds 1, a second one nothing, del after that takes 1 away, and del again nothing.
    if ('subscribe_num' in kept && (action === 'save') === !known) kept.subscribe_num += action === 'save' ? 1 : -1
    return {}
  },

  '/api/mch/school/questionList': ({ where, page, limit }, session) => {
    // No value or "all" gives everything, "no" gives questions without an answer, and anything
    // else is read as a category number, the one that questionSave stores from bind_tags.
    const rows = questionsOf(session).filter(({ category, answers }) => !where || where === 'all' || (where === 'no' ? !answers.length : category === num(where)))
    // Sorting in place is fine here because filter has already made a new array.
    rows.sort((one, other) => other.created.getTime() - one.created.getTime())
    return { list: pageOf(rows, page, limit).map(question => questionRow(session, question)), dataCount: rows.length }
  },

  '/api/mch/school/questionDetail': ({ id }, session) => {
    const question = questionOf(session, id)
    // Every reading counts, including repeated ones and those of the asker, unlike the views of a
    // course. It is raised before the row is built, so the answer includes this reading.
    question.view++
    return {
      ...questionRow(session, question),
      star_status: !!favourite(session, 3, question.id),
      comment_list: question.answers.map(({ id, user_id, content, great, created }) => ({ id, user_name: nameOf(session, user_id), create_time: timeText(created), content, is_great: great })),
    }
  },

  '/api/mch/school/questionSave': once(({ content, bind_tags }, session) => {
    const { world, person } = session
    // Text of blanks alone is empty after trim, so it ends in the refusal before anything is
    // stored.
    const text = String(content ?? '').trim() || refuse('请输入问题')
    keep(session, world.questions, { content: text, category: num(bind_tags) }, () => ({ id: nextId(world.questions), mch_id: person.mch_id, user_id: person.id, view: 0, answers: [], created: new Date() }))
    return {}
  }),

  '/api/mch/school/answerSave': once(({ id, content }, session) => {
    const { world, person } = session
    const question = questionOf(session, id)
    const text = String(content ?? '').trim() || refuse('请输入内容')
    // Answers are numbered over all questions, those of other merchants included, so an id is not
    // repeated from one question to the next.
    keep(session, question.answers, { content: text }, () => ({ id: nextId(world.questions.flatMap(({ answers }) => answers)), user_id: person.id, great: false, created: new Date() }))
    return {}
  }),
}
