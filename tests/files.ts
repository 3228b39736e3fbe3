import { readFileSync } from 'node:fs'

/** Files that people pick. */
export const photo = { name: 'skin.png', mimeType: 'image/png', buffer: Buffer.from('iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNkYAAAAAYAAjCB0C8AAAAASUVORK5CYII=', 'base64') }
export const film = { name: 'walk.mp4', mimeType: 'video/mp4', buffer: readFileSync('server/pictures/clip.mp4') }
