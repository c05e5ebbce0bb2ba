import config from '@/config'
import { L } from '@/utils/base'

const titles = [
  '羊驼', '神马', '浮云', '给力', '围观', '威武', '熊猫', '兔子', '奥特曼', '囧', '互粉', '礼物', '微笑', '嘻嘻', '哈哈', '可爱', '可怜', '抠鼻',
  '吃惊', '害羞', '调皮', '闭嘴', '鄙视', '爱你', '流泪', '偷笑', '亲亲', '生病', '太开心', '白眼', '右哼哼', '左哼哼', '嘘', '衰', '委屈', '呕吐',
  '打哈欠', '抱抱', '怒', '问号', '馋', '拜拜', '思考', '汗', '打呼', '睡', '钱', '失望', '酷', '好色', '生气', '鼓掌', '晕', '悲伤', '抓狂', '黑线',
  '阴险', '怒骂', '心', '伤心',
]

export const emojiPath = `${config.imgUrl}emoji/`
export const emoji = titles.map((title, index) => ({ title: L(title), src: `emo_${String(index + 1).padStart(2, '0')}.gif` }))

const pictures = new Map(emoji.map(({ title, src }) => [title, `<img src="${emojiPath}${src}" alt="img">`]))

/** Turns codes such as [微笑] into pictures; all other text stays as typed. */
export const emojiDetect = (text: string) =>
  text.replace(/\[[^]+?\]/g, (run) => pictures.get(run.replace(/[[\]]/g, '')) ?? run)
