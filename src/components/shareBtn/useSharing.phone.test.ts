/*
 * Checks useSharing against a faked phone: a mock share on the runtime, a plus object that offers
 * WeChat, and server answers queued one request at a time. The sheet helper joins the composable
 * with its mock emit, so a test can follow one share through to the report, the reward popup and
 * the events for the page.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { runtime } from '../../../tests/runtime'
import { stored } from '@/common/storage'
import { useSharing, type SharePayload } from './useSharing'

const share = vi.fn(async (_content: object) => ({}))
Object.assign(runtime, { share })
const wechat = { id: 'weixin', nativeClient: true }
vi.stubGlobal('plus', { share: { getServices: (answer: (services: object[]) => void) => answer([wechat]) } })

const reward = { task_score: 5, old_level: 2, new_level: 3, is_up: true }
const link = { type: 0, strShareUrl: 'https://server/invite', strShareTitle: '快来加入' } satisfies SharePayload

function sheet(sharedataTemp: SharePayload | undefined, shareKey: '' | 'media_catalog' = 'media_catalog') {
  const emit = vi.fn()
  return { emit, ...useSharing({ sharedataTemp, shareKey }, emit) }
}

/**
 * Serves a single request, so it has to be queued before the share that reports.
 */
function answer(body: object) {
  runtime.request.mockImplementationOnce(({ success }) => success({ data: body }))
}

// Without an access_id report takes its path for guests and sends no request.
beforeEach(() => stored.set('access_id', 'token'))

it('a shared link is reported once, and the sheet goes when what it earned was seen', async () => {
  answer({ code: 0, score_info: reward })
  const { emit, levelPopup, shareTo } = sheet(link)
  // Not awaited here: the promise stays open until the popup is tapped, so waiting now would hang
  // the test.
  const sharing = shareTo('moments')
  // Comes while the first is still under way and is dropped, hence one share and one request
  // below.
  void shareTo('moments')
  await vi.waitFor(() => expect(levelPopup.value).toMatchObject({ hideLevelPop: true, score: 5, newLevel: 3 }))
  expect(share).toHaveBeenCalledTimes(1)
  expect(share).toHaveBeenCalledWith(expect.objectContaining({ scene: 'WXSceneTimeline', type: 0, href: link.strShareUrl }))
  expect(runtime.request).toHaveBeenCalledTimes(1)
  expect(emit.mock.calls).toEqual([['changeBtn', 0]])
  levelPopup.value!.onTapSuccess()
  await sharing
  expect(emit).toHaveBeenLastCalledWith('hidePopup')
})

it('what the page has not prepared yet is not shared', async () => {
  await sheet({ ...link, strShareUrl: '' }).shareTo('chat')
  await sheet(undefined).sendCard()
  expect(share).not.toHaveBeenCalled()
  expect(runtime.showToast).toHaveBeenCalledTimes(2)
})

it('a video goes out with a title and earns nothing', async () => {
  await sheet({ type: 4, strShareMediaUrl: 'https://server/1.mp4' }).shareTo('chat')
  expect(share).toHaveBeenCalledWith(expect.objectContaining({ type: 4, title: '视频链接', mediaUrl: 'https://server/1.mp4' }))
  // The share succeeded; it is the type 4 that keeps shareTo from reporting.
  expect(runtime.request).not.toHaveBeenCalled()
})

it('without a key nothing is reported; a refused report and a cancelled share say nothing', async () => {
  const free = sheet(link, '')
  await free.shareTo('chat')
  expect(free.emit.mock.calls).toEqual([['changeBtn', 0]])
  expect(runtime.request).not.toHaveBeenCalled()

  const { emit, shareTo } = sheet(link)
  // The refused answer ends report before changeBtn, so emit stays untouched.
  answer({ code: 500 })
  await shareTo('chat')
  share.mockRejectedValueOnce(new Error('cancelled'))
  await shareTo('chat')
  expect(emit).not.toHaveBeenCalled()
  expect(runtime.showToast).not.toHaveBeenCalled()
  // This one request is the refused report; the cancelled share never got as far as sending one.
  expect(runtime.request).toHaveBeenCalledTimes(1)
})
