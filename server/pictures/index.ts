/*
 * Finds or draws what a path below the static base stands for. picture looks the path up in drawn
 * and otherwise asks draw, which splits it into folder and file; numbered folders go straight to a
 * drawing function, the icon folders go through named. Clips and icon lines are read from disk, by
 * paths relative to the working directory.
 */
import { readFileSync } from 'node:fs'
import { backdrop, banner, care, goods, logo, memberCard, person, portrait, room, square, stamp, stroke, word } from './drawings'
import { sheet } from './sheet'
import { icons, type Icon } from './icons'
import { page } from './pages'

export interface Picture {
  type: string
  body: BodyInit
}

const svg = (body: string): Picture => ({ type: 'image/svg+xml', body })

/** Pictures that are no icon, though they stand among them. */
const SPECIAL: Record<string, () => string> = {
  msTitle: () => word('限时秒杀', '#1d1b19'),
  msBtn: () => word('抢', '#fa700e', true),
  titleBg: () => stroke('#fa700e'),
  loseEfficacy2x: () => stamp('已失效', '#fff', '#1d1b1999'),
}

function icon({ drawing, colour = '#1d1b19', ground }: Icon) {
  // Strips everything through the opening svg tag, and the closing tag, so the lines can stand in
  // a new svg. A drawing without a file makes the read throw.
  const lines = readFileSync(`node_modules/lucide-static/icons/${drawing}.svg`, 'utf8').replace(/[\s\S]*?<svg[\s\S]*?>|<\/svg>/g, '')
  // On a ground the 24 wide drawing sits in a box from -12 to 36, which the disc fills, so it
  // comes out half as large.
  const [from, size] = ground ? [-12, 48] : [0, 24]
  const disc = ground ? `<circle cx="12" cy="12" r="24" fill="${ground}" stroke="none"/>` : ''
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${from} ${from} ${size} ${size}" fill="none" stroke="${colour}" stroke-width="1.75" stroke-linecap="round" stroke-linejoin="round">${disc}${lines}</svg>`
}

/** Other grounds get the mall's, everything unknown a quiet sign: no page shows a broken picture. */
function named(name: string) {
  if (SPECIAL[name]) return SPECIAL[name]()
  if (icons[name]) return icon(icons[name])
  if (/bg/i.test(name)) return backdrop('#fa700e', '#ffa04d')
  return icon({ drawing: 'sparkle', colour: '#c9c2b8' })
}

const clip = () => readFileSync('server/pictures/clip.mp4')
const note = () => readFileSync('server/pictures/note.mp3')

function draw(path: string): Picture | undefined {
  // The file part may hold slashes: images/icon1/mch/edit.png gives images/icon1 and mch/edit. A
  // path that starts with dots doesn't match and ends in undefined.
  const [, folder, file] = /^(images\/\w+|\w+)\/([\w@/-]+)\.\w+$/.exec(path) ?? []
  const n = Number(file) || 0
  switch (folder) {
    case 'images/people': return svg(person(n))
    case 'images/goods': return svg(goods(n))
    case 'images/care': return svg(care(n))
    case 'images/room': return svg(room(n))
    case 'images/logo': return svg(logo(n))
    case 'images/portrait': return svg(portrait(n))
    case 'images/banner': return svg(banner(n))
    case 'images/vip': return svg(memberCard(file))
    case 'map': return svg(square(file))
    case 'images':
    case 'images/icon':
    case 'images/icon1': return svg(named(file))
    case 'videos': return { type: 'video/mp4', body: clip() }
    case 'audio': return { type: 'audio/mpeg', body: note() }
    case 'pages': return page(file)
    case 'documents': return { type: 'application/pdf', body: sheet(`No. ${file}`) }
    default: return undefined
  }
}

const drawn = new Map<string, Picture | undefined>()

/** A static picture, clip or page of the operator, by its place below the static base. */
export function picture(path: string): Picture | undefined {
  // Asks has and not get, because undefined is a kept result too.
  if (!drawn.has(path)) drawn.set(path, draw(path))
  return drawn.get(path)
}
