/*
 * Builds the starting data for brands, the care items that they offer, and one merchant's dealings
 * with those items. An item names its brand by the brand's text while a cooperation names its item
 * by id, so renaming a brand means changing its items as well. Picture and texts of an item follow
 * from its id.
 */
import type { ItemApplication, ItemContent, ItemDetail } from '../../contract/brands'

export interface Item {
  id: number
  brand: string
  name: string
  pic: string
  desc: string
  brand_status: number
  content: ItemContent
  contact?: ItemDetail['contact_information']
}

/** How a merchant works with an item; an application begins it. */
export interface Cooperation extends Partial<Omit<ItemApplication, 'item_id'>> {
  id: number
  mch_id: number
  item_id: number
  status: number
}

export interface Brands {
  brands: { id: number, name: string, remarks: string }[]
  items: Item[]
  cooperations: Cooperation[]
}

const picture = (n: number) => `images/care/${n}.svg`
/**
 * Odd ids alone get `customer_stories`: 1, 3 and 5 have the key, while for 2, 4 and 6 it is absent
 * rather than empty.
 */
const told = (name: string, n: number): ItemContent => ({
  item_desc: `<p>${name}从问询、检测到居家护理有一套完整流程，一次护理约 75 分钟，四周为一个疗程。</p><p>门店只需一间护理室和两位经过考核的技师。</p>`,
  education_support: '<p>签约后两周内安排驻店带教，每季度一次线上复训，考核通过的技师获得品项证书。</p>',
  ...n % 2 ? { customer_stories: '<p>客户连续护理八周后，泛红减少，妆前不再起皮。</p>' } : {},
})

export function seedBrands(): Brands {
  // `more` is spread last so that it wins over the defaults: item 3 turns `brand_status` from 1 to
  // 0, and item 2 gains a contact.
  const item = (id: number, brand: string, name: string, desc: string, more: Partial<Item> = {}): Item => ({
    id, brand, name, desc, pic: picture(id), brand_status: 1, content: told(name, id), ...more,
  })
  return {
    brands: [
      { id: 1, name: '清荷肌研', remarks: '专注敏感肌与屏障修护，提供仪器、耗材与驻店带教' },
      { id: 2, name: '木棉身体管理', remarks: '肩颈、腰腹与产后恢复的整体方案' },
      { id: 3, name: '新品筹备', remarks: '敬请期待' },
    ],
    items: [
      item(1, '清荷肌研', '屏障修护管理', '四周一个疗程，适合换季泛红的客户'),
      item(2, '清荷肌研', '深层补水导入', '低温导入，护理后即可上妆', { contact: { phone: '13800138066', wx_signal: 'qinghe-pinxiang', wx_url: 'codes/qinghe-pinxiang.svg' } }),
      item(3, '清荷肌研', '光感焕肤', '阶段性温和焕肤，配居家修护', { brand_status: 0 }),
      item(4, '清荷肌研', '眼周紧致', '针对细纹与浮肿的专项护理'),
      item(5, '木棉身体管理', '肩颈舒缓疗程', '评估、手法与居家动作三步走'),
      item(6, '木棉身体管理', '产后腰腹恢复', '产后 42 天起，分三个阶段进行'),
    ],
    cooperations: [
      { id: 1, mch_id: 1, item_id: 5, status: 1 },
      { id: 2, mch_id: 1, item_id: 4, status: 4 },
    ],
  }
}
