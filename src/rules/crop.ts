export interface Point { x: number, y: number }
export interface Size { width: number, height: number }
interface Box extends Size { left: number, top: number }

/** A picture that is being cut, on a stage: where it lies and how large it is drawn, and the box that will be left of it. In px. */
export interface Crop {
  picture: Box
  box: Box
}

/** So much larger than it fits the stage a picture can be drawn. */
const LARGEST = 6
/** Least side of the box. */
const LEAST = 64
/** A finger so near to a corner holds it. */
const REACH = 36

const within = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most))

/** As large as fits into the room, in its middle. */
function fitted({ width, height }: Size, room: Box): Box {
  const scale = Math.min(room.width / width, room.height / height)
  return {
    width: width * scale, height: height * scale,
    left: room.left + (room.width - width * scale) / 2, top: room.top + (room.height - height * scale) / 2,
  }
}

/** The whole picture is shown, and as much of it is chosen as the ratio allows. */
export function newCrop(picture: Size, stage: Size, ratio: Size): Crop {
  const shown = fitted(picture, { left: 0, top: 0, ...stage })
  return { picture: shown, box: fitted(ratio, shown) }
}

/** The picture never leaves a part of the box empty. */
function covering(picture: Box, box: Box): Box {
  return {
    ...picture,
    left: within(picture.left, box.left + box.width - picture.width, box.left),
    top: within(picture.top, box.top + box.height - picture.height, box.top),
  }
}

export function move({ picture, box }: Crop, { x, y }: Point): Crop {
  return { box, picture: covering({ ...picture, left: picture.left + x, top: picture.top + y }, box) }
}

/** What lies under `at` stays there. */
export function zoom({ picture, box }: Crop, factor: number, at: Point, stage: Size): Crop {
  const least = Math.max(box.width / picture.width, box.height / picture.height)
  const by = within(factor, least, Math.max(least, LARGEST * stage.width / picture.width))
  return {
    box,
    picture: covering({
      width: picture.width * by, height: picture.height * by,
      left: at.x - (at.x - picture.left) * by, top: at.y - (at.y - picture.top) * by,
    }, box),
  }
}

/** The corner that a finger holds: whether it is the right one, and whether it is the lower one. */
export function cornerAt({ box }: Crop, { x, y }: Point) {
  const [right, lower] = [x > box.left + box.width / 2, y > box.top + box.height / 2]
  const away = Math.hypot(x - box.left - (right ? box.width : 0), y - box.top - (lower ? box.height : 0))
  return away < REACH ? { right, lower } : undefined
}

export type Corner = NonNullable<ReturnType<typeof cornerAt>>

/** One side of the box is drawn while the other stays, as far as there is a picture on the stage. */
function stretched(from: number, to: number, far: boolean, by: number, start: number, end: number) {
  const least = Math.min(LEAST, end - start)
  return far ? [from, within(to + by, from + least, end)] : [within(from + by, start, to - least), to]
}

export function stretch({ picture, box }: Crop, { right, lower }: Corner, { x, y }: Point, stage: Size): Crop {
  const [left, toRight] = stretched(box.left, box.left + box.width, right, x, Math.max(0, picture.left), Math.min(stage.width, picture.left + picture.width))
  const [top, toBottom] = stretched(box.top, box.top + box.height, lower, y, Math.max(0, picture.top), Math.min(stage.height, picture.top + picture.height))
  return { picture, box: { left, top, width: toRight - left, height: toBottom - top } }
}

/** What the box holds, in parts of the whole picture. */
export function clipOf({ picture, box }: Crop): Box {
  return {
    left: (box.left - picture.left) / picture.width, top: (box.top - picture.top) / picture.height,
    width: box.width / picture.width, height: box.height / picture.height,
  }
}
