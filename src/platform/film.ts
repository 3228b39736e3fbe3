import type { ComponentPublicInstance } from 'vue'

/** A film of medium quality, where the device can make one. */
export async function smallerFilm(file: string) {
  // #ifdef APP-PLUS
  const { tempFilePath } = await uni.compressVideo({ src: file, quality: 'medium' })
  return tempFilePath
  // #endif
  // #ifndef APP-PLUS
  return file
  // #endif
}

interface FilmPlayer {
  pause: () => void
  playbackRate: (rate: number) => void
}

/** The player of a film, by the film's id in the control that draws it. */
export function playerOf(film: string, control: ComponentPublicInstance | null | undefined): FilmPlayer {
  // #ifdef APP-PLUS
  return uni.createVideoContext(film, control)
  // #endif
  // #ifndef APP-PLUS
  void control
  const player = document.getElementById(film) as HTMLVideoElement | null
  return {
    pause: () => player?.pause(),
    playbackRate: rate => void (player && (player.playbackRate = rate)),
  }
  // #endif
}
