import { readFileSync } from 'node:fs'
import type { FileChooser, Page } from '@playwright/test'
import { text, yes } from './app'

/** Files that people pick. */
export const photo = { name: 'skin.png', mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNkYAAAAAYAAjCB0C8AAAAASUVORK5CYII=', 'base64') }
export const film = { name: 'walk.mp4', mimeType: 'video/mp4', buffer: readFileSync('server/pictures/clip.mp4') }

/** Picks files where a tap asks for them. */
export async function give(page: Page, files: Parameters<FileChooser['setFiles']>[0], tap: () => Promise<void>) {
  const picking = page.waitForEvent('filechooser')
  await tap()
  await (await picking).setFiles(files)
}

/** Adds to one of a visit's places; a picture is cropped first. */
export async function addMedia(page: Page, place: number, file: typeof photo) {
  await page.getByRole('button', { name: '选择图片/ 视频' }).nth(place).click()
  await give(page, file, () => text(page, file === photo ? '图片' : '视频').click())
  if (file === photo) await yes(page)
}
