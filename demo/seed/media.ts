/** Authors, works and live rooms. Special cases come first and have names. */
import type { Mall } from '../mall'
import type { Author, Goods, Live, Work } from '../records'
import { day, hour, minute } from '../time'

const author = (authorId: number, memberNickname: string, introduction: string, own: Partial<Author> = {}): Author => ({
  authorId,
  memberName: `lumenda${authorId}`,
  memberNickname,
  memberAvatar: `/images/avatar/${authorId}.png`,
  backgroundImage: '',
  introduction,
  permissionState: 2,
  remark: '',
  forbidReason: '',
  liveState: 0,
  earlierFans: authorId * 37 % 9000,
  earlierLikes: authorId * 113 % 30000,
  ...own,
})

/** Authors from id 201 on: name, introduction, and the store whose live rooms the author hosts. */
const others = `
一颗柚子|好吃的、好用的，都试一遍
阿木的厨房|会做饭，也会收拾厨房|790003
慢慢布置我的家|租来的房子也是家|1008
山野来信|周末都在山里|1005
小满穿搭|一百六十公分的日常|1003
数码老赵|拆过三百台手机|1012
早安面包|五点起床，七点出炉
跑步的鹿|从零到半马
茶间|一天三泡|1007
晚风手作|花、陶和木头|790009
橙子妈妈|两个孩子，一屋玩具|1009
书房一角|睡前十页
三餐四季|一个人也好好吃饭|1004
云朵护肤|敏感皮，只说自己用过的|1006
Lumenda 直播间|每晚八点，天天有好价|1001`.trim()

/** The first authors have accounts to log in with. Members who aren't listed here have not applied to publish yet. */
export const seedAuthors = (): Author[] => [
  author(3, '苏晴', '', { permissionState: 1, earlierFans: 0, earlierLikes: 0 }),
  author(4, '周远', '', { permissionState: 3, remark: '头像不清晰，请更换后重新申请', earlierFans: 0, earlierLikes: 0 }),
  author(7, '许知夏', '数码与家居，认真试用每一件', { liveState: 1, storeId: 1002, earlierFans: 12800, earlierLikes: 98000 }),
  author(8, '何川', '爬山、露营、做饭', { earlierFans: 96, earlierLikes: 99 }),
  author(9, '唐棠', '穿搭日记', { permissionState: 4, forbidReason: '多次发布与商品无关的内容' }),
  author(12, '鲜到家', '附近的新鲜，半小时到家', { liveState: 1, storeId: 790002 }),
  ...others.split('\n').map((row, index) => {
    const [name, introduction, storeId] = row.split('|') as [string, string, string?]
    return author(201 + index, name, introduction, { memberName: name, ...storeId && { liveState: 1, storeId: Number(storeId) } })
  }),
]

export const workLabels = ['好物开箱', '穿搭', '美食', '居家', '户外', '护肤'].map((labelName, index) => ({ labelId: index + 1, labelName }))
export const themes = ([['夏日露营指南', 'tent', 5], ['一人食也要认真吃', 'cooker', 3], ['小家焕新计划', 'sofa', 4]] as const).map(([themeName, motif, labelId], index) =>
  ({ themeId: index + 1, themeName, labelId, image: `/images/banner/${motif}-${index}.png` }))

/** Each row: author, label, motif of the pictures, name, text, and the linked goods, each by a part of its name. */
const works = `
7|1|phone|星曜 X5 用了一个月|拍照、续航、手感，一次说清楚|X5 5G,磁吸保护壳,65W
7|4|lamp|把灯换成暖光之后|晚上舒服多了|护眼台灯
7|1|keyboard|矮轴键盘敲了一周|同事终于不看我了|矮轴机械键盘,静音无线鼠标
7|4|blanket|午睡毯挑了三条|办公室和沙发上各留一条|羊羔绒盖毯,空调夏被
7|1|speaker|书架音箱摆在哪儿|挪了五次的结论|书架音箱,便携蓝牙音箱
7|4|box|断舍离的第一个周末|先不买，先扔|
7|1|laptop|我的桌面清单|十四件都在下面|Air 14,Pro 16,迷你主机,矮轴机械键盘,静音无线鼠标,书架音箱,头戴降噪耳机,护眼台灯,65W,充电宝,棉麻收纳筐,循环扇,白瓷盖碗,方格手账本
7|4|sofa|六平米也能有客厅|租房改造第三周|双人布艺沙发,懒人沙发,盖毯
7|1|camera|口袋相机拍到的杭州|每天一张，走路上班时拍|口袋云台相机
7|4|robot|扫地机养了一年|哪些地方还得自己来|扫拖一体机
7|1|watch|手表能管住睡觉吗|连着戴了七个晚上|W3 智能手表,微澜 运动手环
7|1|powerbank|出差三天带几个充电器|答案是一个|65W,充电宝
7|4|fan|循环扇不是对着人吹的|空调也能调高两度|循环扇
7|1|computer|一台巴掌大的电脑|写作、看片、记账都够了|迷你主机
202|3|cooker|十分钟搞定番茄牛腩饭|电饭煲就能做|4L 智能电饭煲,五常长粒香米
205|2|dress|一条裙子的五种穿法|通勤约会都能穿|法式碎花连衣裙,亚麻衬衫裙,丝绒小礼裙
204|5|tent|周末去山里住一晚|第一次露营，装备清单在最后|四人自动帐篷,天幕,登山包
214|6|cream|换季不泛红的护肤步骤|敏感肌亲测|修护面霜,保湿乳液
206|1|headphone|地铁里也安静的耳机|三款对比|鲸语 Pro,鲸语 Free,头戴降噪耳机
209|3|tea|明前龙井怎么泡|水温很重要|明前龙井,白瓷盖碗
205|2|handbag|装得下电脑的通勤包|每天都在背|通勤托特包
208|5|shoe|第一次跑完十公里|新手跑鞋怎么选|缓震慢跑鞋,越野跑鞋
214|6|sunscreen|不泛白的防晒合集|通勤和户外都有|轻透防晒霜,防晒喷雾
210|4|chime|阳台上挂一串风铃|有风的日子都听得见|玻璃风铃
207|3|bread|凌晨五点的第一炉面包|家用烤箱也做得到|风炉烤箱
205|2|tshirt|白 T 恤洗不黄的办法|穿了三个夏天|重磅纯棉T恤,长绒棉T恤
8|5|bike|骑车上班第一百天|瘦没瘦先不说，心情很好|城市通勤自行车
214|6|mask|面膜敷完洗不洗|先看成分表|玻尿酸面膜
207|3|coffee|办公室里的三分钟手冲|一个杯子就够|挂耳咖啡,日晒耶加雪菲
203|4|bed|四件套换季清单|一年只换两套|水洗棉四件套,长绒棉四件套
205|2|jeans|直筒裤配什么鞋|小个子也能穿|直筒牛仔裤
213|3|pot|一锅炖菜吃三天|一个人也不凑合|铸铁炖锅
210|4|vase|一枝花也要认真插|不用花泥|粗陶花瓶
204|5|backpack|背包里永远有的八样|少带一样都会后悔|登山包
201|6|lipstick|素颜也能涂的两支口红|黄皮不挑|丝绒口红,胭脂膏
211|1|blocks|一岁半的第一盒积木|为什么要买大颗粒|大颗粒积木,抱抱熊
213|3|nuts|一天一包坚果够不够|上班族的下午四点|每日坚果礼盒,山核桃仁
202|3|ricebag|新米到了先焖一碗白饭|什么菜都不用配|五常长粒香米,有机胚芽米
208|5|racket|下班打半小时羽毛球|新手先练步子|羽毛球拍
205|2|sweater|羊毛衫起球怎么办|别急着剪|美利奴羊毛针织衫
201|3|juicer|三十秒一杯的早餐|出门前来得及|便携榨汁杯
207|3|cookie|一盒曲奇过完下午|配红茶最好|黄油曲奇,九曲红梅
212|4|book|睡前只读十页纸书|手机放在客厅|山中来信,夜航船,护眼台灯
212|1|notebook|手账怎么坚持到年底|每天只写三行|方格手账本,固体水彩
202|3|pan|不粘锅也要会养|别再用钢丝球|不粘炒锅
209|3|honey|蜂蜜结晶不是坏了|放进温水里等一会儿|土蜂蜜,椴树蜜`.trim()

/** Texts of articles, one for each label. */
const articles = [
  '买之前看了很多评测，最后还是自己用过才放心。没有样样都好的东西，照着自己的习惯选就好。',
  '衣服不用多，能互相搭的才算数。图里都是平时真的会穿出门的样子，没有特意摆拍。',
  '材料不多，步骤也简单，第一次做也不容易失败。做好了记得拍一张给我看。',
  '家里的东西一件一件慢慢换，花钱不多，住着舒服最要紧。尺寸先量好，再下单。',
  '出发前看一眼天气，把该带的先摊在地上数一遍。路上别赶，风景都在慢的时候。',
  '每个人的皮肤不一样，先在耳后试两天再上脸。少换产品，比多买几瓶管用。',
]

const wide = { width: 800, height: 600 }
const tall = { width: 600, height: 800 }

/** Ids 1 to 14 belong to author 7, the following ones to other authors. */
export const specialWorks = {
  video: 1, article: 2, inReview: 3, refused: 4, hidden: 5, withoutGoods: 6, withManyGoods: 7, withNinePictures: 8, wideArticle: 9, ofOthers: 15, articleOfOthers: 16,
}

export const seedWorks = (mall: Mall): Work[] => {
  const onSale = mall.goods.filter(({ state, storeId }) => state === 3 && storeId < 790000)
  const states: Record<number, Work['state']> = { [specialWorks.inReview]: 1, [specialWorks.refused]: 3, [specialWorks.hidden]: 4 }
  const pictures: Record<number, number> = { [specialWorks.withNinePictures]: 9, [specialWorks.wideArticle]: 2 }
  return works.split('\n').map((row, index): Work => {
    const [authorId, labelId, motif, videoName, introduction, goods] = row.split('|') as [string, string, string, string, string, string]
    const videoId = index + 1
    const videoType = videoId % 2 && videoId !== specialWorks.wideArticle ? 1 : 2
    const state = states[videoId] ?? 2
    // Position by time, the newest first. Works of author 7 and of other authors are mixed.
    const place = index % 14 * 4 + Math.floor(index / 14)
    const goodsIds = goods.split(',').filter(Boolean).flatMap((part) => onSale.find(({ goodsName }) => goodsName.includes(part))?.goodsId ?? [])
    return {
      videoId,
      authorId: Number(authorId),
      videoType,
      videoName,
      introduction,
      labelId: Number(labelId),
      themeId: themes.find((theme) => theme.labelId === Number(labelId))?.themeId,
      images: Array.from({ length: pictures[videoId] ?? (videoType === 1 ? 1 : 3) }, (_, number) =>
        ({ path: `/images/${videoType === 1 ? 'video' : 'article'}/${motif}-${index + number}.png`, ...videoId === specialWorks.wideArticle ? wide : tall })),
      videoPath: videoType === 1 ? `/video/${motif}.mp4` : '',
      content: articles[Number(labelId) - 1]!,
      goodsIds,
      state,
      remark: state === 3 ? '封面含有其他平台标识' : state === 4 ? '内容与商品不符' : '',
      createTime: mall.clock.now() - (place + 1) * 7 * hour,
      clickNum: 12000 - place * 173,
      earlierLikes: 900 - place * 13,
      goodsClicks: Object.fromEntries(goodsIds.map((id, index) => [id, Math.round((640 - place * 9) / (index + 1))])),
    }
  }).sort((one, other) => other.createTime - one.createTime)
}

export const liveLabels = ['数码家电', '服饰美妆', '美食生鲜', '居家户外', '即将上新'].map((labelName, index) => ({ labelId: index + 1, labelName }))

export const specialLives = {
  onAir: 1, announced: 2, deadStreams: 3, announcedWithoutTime: 4, ended: 5, deleted: 6, banned: 7, replay: 8, replayInParts: 9, replayLost: 10,
  sameCity: 11, withManyGoods: 12, withoutAuthor: 13, withoutStore: 14, withoutGoods: 15, withOneGoods: 27,
}

export const seedLives = (mall: Mall): Live[] => {
  const now = mall.clock.now()
  /** The store's goods on sale. Those that fit the room's topic and are in stock come first. */
  const ofStore = (storeId: number, topic: string) => {
    const isMeant = ({ motif, products }: Goods) => Number(motif === topic && products.some(({ stock }) => stock))
    return mall.goods.filter((goods) => goods.storeId === storeId && goods.state === 3).sort((one, other) => isMeant(other) - isMeant(one)).map(({ goodsId }) => goodsId)
  }
  const all = mall.goods.filter(({ state, storeId }) => state === 3 && storeId < 790000).map(({ goodsId }) => goodsId)
  const film = '/video/studio.mp4'
  /** A live room. By default it sells goods of the author's store. */
  const room = (liveId: number, authorId: number, labelId: number, liveName: string, motif: string, own: Partial<Live> = {}): Live => {
    const { storeId } = { ...mall.authors.find((author) => author.authorId === authorId), ...own }
    const liveState = own.liveState ?? 2
    return {
      liveId,
      authorId,
      storeId,
      shopType: storeId && storeId > 790000 ? 2 : 1,
      liveName,
      liveCover: `/images/live/${motif}-${liveId}.png`,
      liveNotice: '欢迎来到直播间，下单前请先看商品详情。',
      labelId,
      liveState,
      startTime: liveState === 1 ? undefined : now - (15 + liveId * 13 % 80) * minute,
      endTime: liveState > 2 ? now - 5 * minute : undefined,
      streams: ['rtmp://live.lumenda.example/1', '/video/live-1.m3u8'],
      replays: liveState === 4 ? [film] : [],
      goodsIds: storeId ? ofStore(storeId, motif).slice(0, 12) : [],
      hasSlideshow: false,
      viewingNum: 12300 - liveId * 211,
      popularityNum: 30500 - liveId * 617,
      ...own,
    }
  }
  return [
    room(1, 7, 1, '星曜新品首发，前一百名有礼', 'phone'),
    room(21, 205, 2, '三套通勤装，一周不重样', 'dress'),
    room(22, 214, 2, '换季护肤，先做这三步', 'cream'),
    room(23, 203, 4, '六平米的客厅怎么摆', 'sofa'),
    room(24, 204, 4, '四人帐篷现场搭给你看', 'tent'),
    room(25, 209, 3, '今年的龙井到了', 'tea'),
    room(26, 213, 1, '一口电饭煲做三道菜', 'cooker'),
    room(27, 206, 1, '今晚只讲这一副耳机', 'headphone'),
    room(28, 211, 4, '陪孩子搭一座桥', 'blocks'),
    room(12, 215, 2, '年终清仓，上百件好物', 'gift', { goodsIds: all.slice(0, 150) }),
    room(13, 7, 1, '折叠屏手机怎么折', 'phone', { authorId: undefined }),
    room(14, 201, 3, '边喝茶边聊天', 'tea'),
    room(15, 212, 4, '新店开播试音', 'plant', { storeId: 1025 }),
    room(3, 206, 1, '信号不好的直播间', 'speaker', { streams: ['/video/gone-1.m3u8', '/video/gone-2.m3u8'] }),
    room(2, 205, 2, '秋冬上新预告', 'sweater', { liveState: 1, trailerTime: now + day }),
    room(4, 205, 2, '惊喜直播，时间待定', 'handbag', { liveState: 1 }),
    room(5, 213, 1, '周末家电专场', 'lamp', { liveState: 6 }),
    room(6, 203, 4, '已删除的直播', 'sofa', { liveState: 5 }),
    room(7, 214, 2, '违规直播间', 'cream', { isBanned: true, forbidReason: '宣传内容不实' }),
    room(8, 204, 4, '露营装备一次讲清', 'tent', { liveState: 4 }),
    room(9, 213, 1, '三小时厨房马拉松', 'cooker', { liveState: 4, replays: [film, film, film] }),
    room(10, 209, 3, '丢失的回放', 'tea', { liveState: 4, replays: [] }),
    room(11, 12, 3, '今晚吃什么，附近半小时到', 'strawberry'),
    room(16, 210, 3, '今晚的玫瑰怎么醒', 'flower'),
    room(17, 202, 3, '一碗盖饭的后厨', 'rice', { liveState: 4 }),
  ]
}
