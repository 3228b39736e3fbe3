/*
 * Builds treatment diaries from customers, staff and services that have been seeded before. Each
 * diary takes its store from its customer and its writers from the staff of that store, then gets
 * one to three visits with media sets from before and after.
 */
import type { MediaSet } from '../../contract/careRecords'
import { addDays, dayText } from '../../src/rules/dates'
import { FILM, newSet, withFile, PICTURES } from '../../src/rules/mediaSets'
import type { Customer, Service } from './customers'
import type { Person } from './people'

export interface DiaryVisit {
  id: number
  /** Who wrote it down. */
  user_id: number
  title: string
  record_day: string
  content: string
  before: MediaSet
  after: MediaSet
}

/** What a treatment did for a customer. */
export interface Diary {
  id: number
  mch_id: number
  store_id: number
  user_id: number
  customer: number
  /** The service; 0 without one. */
  product_id: number
  title: string
  before_img: string
  after_img: string
  operate_day: string
  visits: DiaryVisit[]
  created: Date
}

export interface Diaries {
  diaries: Diary[]
}

const TITLES = ['三次护理，泛红退下去了', '坚持六周，肤色亮了一度', '从紧绷到水润，她只用了一个月', '换季不再敏感', '一次比一次放松：记录肩颈的变化', '淡纹日记']
/**
 * A diary takes its visits from the start of this list, so a third note appears only together with
 * the first two.
 */
const NOTES = ['第一次到店，两颊泛红明显，先做温和舒缓，嘱咐三天内不用含酸产品。', '泛红范围小了一圈，紧绷感消失。今天加了补水导入。', '状态稳定，毛孔细了，客户说早上上妆更服帖。']
/** Every second face of the drawings is one after its treatment. */
const face = (at: number, after: boolean) => `images/care/${at * 8 + (after ? 6 : 2)}.svg`

/**
 * Needs at least six services of merchant 1 and somebody on the staff of each customer's store.
 * Diaries run from the newest, begun 30 days ago with id 722, back in steps of six days. Seeded
 * customers bring the same store round every five diaries, so the writer's place moves one further
 * each time. Visits lie nine days apart; the first has two pictures from before, and the third has
 * a film in place of an after picture.
 */
export function seedDiaries(people: Person[], customers: Customer[], services: Service[], now: Date): Diaries {
  const offered = services.filter(({ mch_id }) => mch_id === 1)
  return {
    diaries: Array.from({ length: 22 }, (_, at) => {
      const customer = customers[at * 7 % customers.length]
      const staff = people.filter(({ mch_store_id }) => mch_store_id === customer.store_id)
      const begun = addDays(now, -at * 6 - 30)
      return {
        id: 722 - at, mch_id: customer.mch_id, store_id: customer.store_id, user_id: staff[(at + Math.trunc(at / 5)) % staff.length].id, customer: customer.id,
        product_id: offered[at % 6].product_id, title: TITLES[at % TITLES.length], before_img: face(at, false), after_img: face(at, true),
        operate_day: dayText(begun), created: begun,
        visits: NOTES.slice(0, 1 + at % 3).map((content, visit) => ({
          id: at * 10 + visit + 1, user_id: staff[(at + visit) % staff.length].id, title: String(visit + 1), record_day: dayText(addDays(begun, visit * 9)), content,
          before: visit ? newSet() : withFile(withFile(newSet(), face(at, false), PICTURES), face(at + 1, false), PICTURES),
          after: visit === 2 ? withFile(newSet(), `videos/${at}.mp4`, FILM) : withFile(newSet(), face(at, true), PICTURES),
        })),
      }
    }),
  }
}
