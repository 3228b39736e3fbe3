import type { ChannelChapter, ChannelView } from '@contract/college'
import type { Id } from '@contract/envelope'
import { courseKey } from '@/subjects/courses'
import type { Answer, Refused } from '@/common/req/answer'
import { post } from '@/common/req/network'
import { wholeList } from '@/common/wholeList'
import { channelsOf } from './useChannels'

const CHANNEL = 2

/** All courses of a chapter, of which its channel tells the first. */
async function coursesOf({ id: spc_id, sp_id, ids, list }: ChannelChapter) {
  if (list.length >= ids.length) return list
  const whole = await wholeList((page, limit) => post('/api/mch/school/course', { page, limit, spc_id, sp_id }), ({ list }) => list, courseKey)
  return whole.ok ? whole.data.list : list
}

/** A channel as the list of channels knows it. */
async function listedChannel(id: Id): Promise<Answer<ChannelView> | Refused> {
  const [info, menu] = await Promise.all([post('/api/mch/school/categoryInfo', { id }), channelsOf(null)])
  if (!info.ok) return info
  const { cate_picture, dataCount, chapter } = info.data
  const chapterList = await Promise.all(chapter.map(async one => ({
    title: one.title,
    list: (await coursesOf(one)).map(({ id, create_time = '', ...course }) => ({ ...course, list_id: id, sp_type: CHANNEL, create_time, is_study: true })),
  })))
  const title = menu.ok ? menu.data.list.find(channel => channel.id === id)?.title : undefined
  return {
    ...info,
    data: {
      id, title: title ?? '', cate_picture, chapterCount: dataCount, showdetail: '',
      learning_id: 0, first_id: chapterList.find(({ list }) => list.length)?.list[0].list_id ?? 0, sp_type: CHANNEL, chapterList,
    },
  }
}

export async function channelDetail(id: Id) {
  const answer = await post('/api/mch/school/appChannelDetail', { id })
  return answer.ok || answer.lost ? answer : listedChannel(id)
}
