import { areaList } from '@vant/area-data'
import type { Area } from '../../contract/lists'

const LETTERS = 'ABCDEFGHJKLMNOPQRSTWXYZ'
/** The first character of each letter in the order of pronunciation. */
const FIRST = '阿八嚓哒妸发旮哈讥咔垃妈拏噢妑七呥扨它穵夕丫帀'
/** Characters that cities pronounce differently. */
const SPECIAL: Record<string, string> = { 长: 'C', 厦: 'X' }
/** Counties without a city. */
const NO_CITY = ['县', '省直辖县', '自治区直辖县级行政区划']

const order = new Intl.Collator('zh-Hans-CN-u-co-pinyin')

function letterOf(name: string) {
  const later = [...FIRST].findIndex(first => order.compare(first, name) > 0)
  return SPECIAL[name[0]] ?? LETTERS[(later < 0 ? LETTERS.length : later) - 1]
}

const areas = (list: Record<string, string>): Area[] => Object.entries(list).map(([GroupID, G_CName]) => ({ GroupID, G_CName }))

export const provinces = areas(areaList.province_list)

/** All cities below the letter that they begin with. */
export function citiesByLetter(): Record<string, Area[]> {
  const cities = areas(areaList.city_list).filter(({ G_CName }) => !NO_CITY.includes(G_CName))
  const groups = [...LETTERS].map(letter => [letter, cities.filter(({ G_CName }) => letterOf(G_CName) === letter)] as const)
  return Object.fromEntries(groups.filter(([, within]) => within.length))
}

export const districtsOf = (city: string) => areas(areaList.county_list).filter(({ GroupID }) => GroupID.startsWith(city.slice(0, 4)))
