/*
 * Fetches one channel's details with its chapters and courses. When the detail request gives way
 * to its substitute, an answer of the same shape is put together from the channel's info, the menu
 * of channels and the course lists of its chapters.
 */
import type { ChannelChapter, ChannelView } from '@contract/college'
import type { Id } from '@contract/envelope'
import { channelsOf, courseKey } from '@/subjects/courses'
import { orInstead } from '@/common/loads'
import { certain, type Answer, type Refused } from '@/common/req/answer'
import { post } from '@/common/req/network'
import { wholeList } from '@/common/wholeList'

const CHANNEL = 2

/** All courses of a chapter, of which its channel tells the first. */
async function coursesOf({ id: spc_id, sp_id, ids, list }: ChannelChapter) {
  // With 3 ids and 3 listed courses nothing is missing, so a ready answer saves the request; with
  // 3 ids and 2 courses the pages are read.
  if (list.length >= ids.length) return { code: 0, ok: true, message: '', data: { list } }
  return certain(await wholeList((page, limit) => post('/api/mch/school/course', { page, limit, spc_id, sp_id }), ({ list }) => list, courseKey))
}

/** A channel as the list of channels knows it. */
async function listedChannel(id: Id): Promise<Answer<ChannelView> | Refused> {
  const [info, menu] = await Promise.all([post('/api/mch/school/categoryInfo', { id }), orInstead(() => channelsOf(null), () => undefined)])
  if (!info.ok) return info
  if (menu && !menu.ok) return menu
  const { cate_picture, dataCount, chapter } = info.data
  const courses = await Promise.all(chapter.map(coursesOf))
  const missing = courses.find(({ ok }) => !ok)
  // One refused chapter refuses the whole channel, so a partial list can't pass for a complete
  // one.
  if (missing) return missing
  // Promise.all keeps the order of the chapters, so `at` finds the courses of the same chapter.
  const chapterList = chapter.map(({ title }, at) => ({
    title, list: courses[at].data.list.map(({ id, create_time = '', ...course }) => ({ ...course, list_id: id, sp_type: CHANNEL, create_time, is_study: true })),
  }))
  const title = menu?.data.list.find(channel => channel.id === id)?.title
  // `first_id` skips empty chapters: lists of [] and [7, 9] give 7, and no course at all gives 0.
  return {
    ...info,
    data: {
      id, title: title ?? '', cate_picture, chapterCount: dataCount, showdetail: '',
      learning_id: 0, first_id: chapterList.find(({ list }) => list.length)?.list[0].list_id ?? 0, sp_type: CHANNEL, chapterList,
    },
  }
}

export const channelDetail = (id: Id) => orInstead(() => post('/api/mch/school/appChannelDetail', { id }), () => listedChannel(id))
