import { ref } from 'vue'
import { toast } from '@/common/feedback'
import { heard } from './sound'

let player: UniApp.InnerAudioContext | undefined

/** Address of the clip that plays; one plays at a time in the whole app. */
export const playing = ref('')

/** Plays a clip, or stops it when it plays already. */
export function toggleClip(url: string) {
  if (playing.value === url) stopClip()
  else playClip(url)
}

/** Plays a clip in place of what is heard; `again` and again, if wished. */
export function playClip(url: string, again = false) {
  player ??= newPlayer()
  player.loop = again
  player.src = url
  player.play()
  playing.value = url
  heard(stopClip)
}

export function stopClip() {
  player?.pause()
  playing.value = ''
}

function newPlayer() {
  const created = uni.createInnerAudioContext()
  const end = () => playing.value = ''
  created.onEnded(end)
  created.onError(() => {
    end()
    toast('这段语音没有播放出来')
  })
  return created
}
