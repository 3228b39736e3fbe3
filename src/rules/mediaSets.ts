import type { MediaSet } from '@contract/careRecords'
import { isFilm, isSurelyPicture } from './films'

export const PICTURES = 1
export const FILM = 2
export type Kind = typeof PICTURES | typeof FILM

export function newSet(): MediaSet {
  return { file_type: null, file_path: [], max: 9 }
}

/** Pictures or one film, never both. */
export function takes({ file_type }: MediaSet, kind: Kind) {
  return !file_type || file_type === kind
}

export const hasRoom = ({ file_type, file_path, max }: MediaSet) => file_path.length < (max || (file_type === FILM ? 1 : 9))

export function withFile({ file_path }: MediaSet, file: string, kind: Kind): MediaSet {
  return { file_type: kind, file_path: [...file_path, file], max: kind === FILM ? 1 : 9 }
}

/** Of equal ones one goes. */
export function withoutFile(set: MediaSet, file: string): MediaSet {
  const gone = set.file_path.indexOf(file)
  const file_path = set.file_path.filter((_, at) => at !== gone)
  return file_path.length ? { ...set, file_path } : newSet()
}

/** Two people may have added to a set: where one of them has put a film there and the other pictures, its own kind counts. */
export function ofOneKind(set: MediaSet): MediaSet {
  const { file_type, file_path } = set
  return file_type ? { ...set, file_path: file_path.filter(file => !(file_type === FILM ? isSurelyPicture : isFilm)(file)) } : set
}
