/*
 * Staff browse, star, delete and upload the pictures and films of their merchant here. Each call
 * starts from the materials of the person's own merchant, so an id from elsewhere counts as not
 * found. What goes out is enciphered per item, with the key sent beside it for the app to read it
 * by.
 */
import { createCipheriv, randomBytes } from 'node:crypto'
import type { MaterialItem, MaterialsApi } from '../../contract/materials'
import { num, pageOf, refuse, type Answers } from '../answers'
import { keep, once } from '../once'
import type { Session } from '../session'
import { nextId } from '../world'
import type { Material } from '../world/materials'

/**
 * With the next one, these are the two types that saveMedia accepts.
 */
const PICTURES = 2
const FILM = 5
/**
 * How many the random call gives at most. It draws one number per material before sorting, since a
 * comparison that drew anew each time would contradict itself.
 */
const SHUFFLED = 10

const own = ({ world, person }: Session) => world.materials.filter(({ mch_id }) => mch_id === person.mch_id)
const materialOf = (session: Session, id: unknown) => own(session).find(material => material.id === num(id)) ?? refuse('素材不存在')
/**
 * Who uploaded it may delete it, and so may is_boss 1 or anybody with the media right. The same
 * rule fills is_del and guards the deletion, so the button and the call agree.
 */
const mayDelete = ({ person }: Session, { user_id }: Material) => user_id === person.id || person.is_boss === 1 || person.rights.includes('media')

function itemOf(session: Session, material: Material): MaterialItem {
  // The hex text itself is the key, not the bytes behind it: 16 bytes make 32 characters, the 32
  // bytes that AES-256 needs, and 8 bytes make the 16 of the iv.
  const [key, iv] = [randomBytes(16).toString('hex'), randomBytes(8).toString('hex')]
  const sealed = (text: string) => {
    // A cipher cannot go on after final, so every text gets a new one.
    const cipher = createCipheriv('aes-256-cbc', key, iv)
    return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
  }
  const path = material.file_path.map(file => sealed(session.picture(file)))
  return {
    mc_id: material.id,
    type: material.type,
    explain: sealed(material.explain),
    fileInfo: { path, data: path.map(file_path => ({ file_path })) },
    key_iv: { key, iv },
    star_status: material.stars.includes(session.person.id) ? 1 : 0,
    is_del: mayDelete(session, material) ? 1 : 0,
  }
}

export const materials: Answers<MaterialsApi> = {
  '/api/mch/media/appUpdateData': ({ page, limit, search = '', type, label_id }, session) => {
    // All three conditions must hold, and a label of 0 or none leaves the labels out of it.
    const found = own(session).filter(({ explain, stars, label_id: label }) =>
      explain.includes(search.trim())
      && (type !== 'favourite' || stars.includes(session.person.id))
      && (!num(label_id) || label === num(label_id)))
    return pageOf(found, page, limit).map(material => itemOf(session, material))
  },

  '/api/mch/media/random': (_, session) => own(session)
    .map(material => ({ material, place: Math.random() }))
    .sort((one, other) => one.place - other.place)
    .slice(0, SHUFFLED)
    .map(({ material }) => itemOf(session, material)),

  '/api/mch/media/favourite': ({ media_catalog_id, type }, session) => {
    const material = materialOf(session, media_catalog_id)
    // The person is taken out first in either case, so adding twice still leaves one star.
    const others = material.stars.filter(id => id !== session.person.id)
    material.stars = type === 'add' ? [...others, session.person.id] : others
    return type === 'add' ? '收藏成功' : '已取消收藏'
  },

  '/api/mch/media/delMediaCatalog': ({ mc_id }, session) => {
    const gone = materialOf(session, mc_id)
    if (!mayDelete(session, gone)) refuse('没有删除该素材的权限')
    session.world.materials = session.world.materials.filter(material => material !== gone)
    return {}
  },

  '/api/mch/media/saveMedia': once(({ type, file_id = [], explain = '', label_id = [] }, session) => {
    const { world, person } = session
    // Only the first label counts, and it must be one of the own merchant.
    const label = world.labels.find(({ id, mch_id }) => id === num(label_id[0]) && mch_id === person.mch_id) ?? refuse('标签不存在')
    if (![PICTURES, FILM].includes(num(type)) || !file_id.length) refuse('请先上传素材')
    if (!file_id.every(file => /^https?:\/\//.test(file))) refuse('素材地址不正确')
    // The callback holds what the form does not decide: the id, the owners and the empty list of
    // stars.
    keep(session, world.materials, { type: num(type), label_id: label.id, file_path: file_id, explain }, () => ({
      id: nextId(world.materials), mch_id: person.mch_id, user_id: person.id, stars: [],
    }), 'unshift')
    return {}
  }),
}
