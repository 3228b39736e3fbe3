/** Pictures or a film with a caption, for the staff to post. */
export interface Material {
  id: number
  mch_id: number
  /** Who added it; the operator's own has nobody. */
  user_id: number
  /** 2 pictures, 5 a film. */
  type: number
  label_id: number
  /** Below the static base, or whole addresses. */
  file_path: string[]
  explain: string
  /** Who keeps it as a favourite. */
  stars: number[]
}

const CAPTIONS = [
  '护理前后对比',
  '居家护理小卡片',
  '补水小知识',
  '节日问候海报',
  '项目介绍长图',
  '换季皮肤敏感，先别急着上功效。温和清洁、充分保湿、认真防晒，坚持两周再来看看。',
  '今天的深层补水，做完整张脸都在发光 ✨',
  '肩颈僵硬的你，已经多久没有好好放松了？\n本周到店，送十分钟头部舒缓。',
  '熬夜之后的急救面膜，敷前先做热敷，吸收更好。',
  '客户说：原来好皮肤是养出来的。',
  '周末档期只剩三个，想约的姐妹抓紧。',
  '防晒不是夏天的事，紫外线全年都在。出门前二十分钟涂抹，每两小时补一次，阴天也不例外。',
]

const LABELS = 9

export function seedMaterials(): Material[] {
  return Array.from({ length: 54 }, (_, at) => {
    const type = at % 7 === 6 ? 5 : 2
    const count = [1, 3, 1, 4, 2][at % 5]
    return {
      id: 801 + at,
      mch_id: 1,
      user_id: 0,
      type,
      label_id: 1 + at % LABELS,
      file_path: type === 5 ? [`videos/${at}.mp4`] : Array.from({ length: count }, (_, of) => `images/care/${at + 30 + of}.svg`),
      explain: CAPTIONS[at % CAPTIONS.length],
      stars: [],
    }
  })
}
