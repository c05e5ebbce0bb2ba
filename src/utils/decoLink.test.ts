import { expect, test } from 'vitest'
import { storage } from '@/shell'
import { destinationOf, diyNavTo, type DecoItem, type LinkHost, type LinkKind } from './decoLink'

const home = { homeType: 'home' }
const sameCity = { homeType: 'o2o_home' }
const store = { storeId: 1001 }
const sameCityTopic = { isNearby: true }
const sameCityStore = { isNearby: true, storeId: 790002 }

const cases: [kind: LinkKind, type: string, link: DecoItem, host: LinkHost, address: string][] = [
  ['blocks', 'goods', { info: { productId: 0, defaultProductId: 5, goodsId: 2 } }, home, '/standard/product/detail productId=0 goodsId=2'],
  ['pictures', 'goods', { info: { productId: 4, defaultProductId: 5, goodsId: 2 } }, {}, '/standard/product/detail productId=5 goodsId=2'],

  ['blocks', 'category', { info: { categoryId: 7 } }, home, '/standard/product/list categoryId=7'],
  ['blocks', 'category', { info: { categoryId: 7 } }, sameCity, '/standard/product/list categoryId=7 shopType=2'],
  ['blocks', 'category', { info: { categoryId: 7 } }, sameCityTopic, '/standard/product/list categoryId=7 shopType=2'],
  ['carousel', 'category', { info: { categoryId: 7 } }, home, '/standard/product/list categoryId=7 shopType=1'],
  ['pictures', 'category', { info: { categoryId: 7, grade: '3', pid: 6 } }, {}, '/standard/product/list categoryId=7 pid=6'],
  ['pictures', 'category', { info: { categoryId: 7, grade: 1, pid: 6 } }, {}, '/standard/product/list categoryId=7'],
  ['pictures', 'category', { info: { categoryId: 7 } }, sameCity, '/standard/product/list categoryId=7 shopType=2'],

  ['blocks', 'keyword', { link_value: '茶' }, home, '/standard/product/list keyword=茶 source=search'],
  ['blocks', 'keyword', { url: '茶' }, store, '/standard/product/list keyword=茶 source=search storeId=1001'],
  ['blocks', 'keyword', { url: '', link_value: '茶' }, sameCity, '/extra/o2o/goods/list keyword=茶 source=search'],
  ['blocks', 'keyword', { url: '茶' }, sameCityTopic, '/extra/o2o/goods/list keyword=茶 source=search'],
  ['blocks', 'keyword', { url: '茶' }, sameCityStore, '/standard/product/list keyword=茶 source=search storeId=790002 shopType=2'],
  ['pictures', 'keyword', { link_value: '茶' }, sameCity, '/extra/o2o/goods/list keyword=茶 source=search'],
  ['carousel', 'keyword', { url: '茶' }, store, '/standard/product/list keyword=茶 source=search shopType=1'],
  ['pictures', 'keyword', { link_value: '100%棉' }, store, '/standard/product/list keyword=100%25%E6%A3%89 source=search storeId=1001'],

  ['blocks', 'topic', { info: { id: 3 } }, home, '/pages/index/topic id=3'],
  ['pictures', 'o2o_topic', { info: { decoId: 4, id: 3 } }, {}, '/pages/index/topic id=4 type=o2o_topic'],

  ['blocks', 'store', { url: '9', info: { storeId: '' } }, home, '/standard/store/shopHomePage vid=9'],
  ['blocks', 'store', { url: '9', info: { storeId: 8, shopType: '2' } }, home, '/extra/o2o/store/index storeId=8'],
  ['blocks', 'store', { info: { storeId: 8 } }, sameCity, '/extra/o2o/store/index storeId=8'],
  ['blocks', 'store', { info: { storeId: 8, shopType: 1 } }, sameCityTopic, '/standard/store/shopHomePage vid=8'],
  ['pictures', 'store', { info: { storeId: 8, shopType: 2 } }, {}, '/standard/store/shopHomePage vid=8'],

  ['blocks', 'live', {}, home, '/extra/live/livePlayApp live_id= decoIndex= index='],
  ['blocks', 'live', { liveId: 6 }, { place: { decoIndex: 2, index: 0 } }, '/extra/live/livePlayApp live_id=6 decoIndex=2 index=0'],
  ['blocks', 'svideo', { videoId: 1, videoType: '1', labelId: 2, authorId: 3 }, home, '/extra/svideo/videoPlayApp video_id=1 label_id=2 author_id=3'],
  ['blocks', 'svideo', { videoId: 1, videoType: 2, labelId: 2, authorId: 3 }, home, '/extra/graphic/graphicDetail video_id=1 label_id=2 author_id=3'],

  // A banner or an icon names its target in the same fields as a welcome popup.
  ['blocks', 'live', { link_value: '6' }, home, '/extra/live/livePlayApp live_id=6 decoIndex= index='],
  ['blocks', 'svideo', { info: { videoId: 1, labelId: 2, authorId: 3 } }, home, '/extra/svideo/videoPlayApp video_id=1 curLabelId=2 author_id=3'],

  ['blocks', 'prize', {}, home, '/pages/user/minePrize'],
  ['pictures', 'prize', {}, {}, 'nowhere'],
  ['blocks', 'toString', {}, home, 'nowhere'],
  ['blocks', '', {}, home, 'nowhere'],
]

test.each(cases)('a link in "%s" of the type "%s" with %j on %j opens %s', (kind, type, link, host, address) => {
  const to = destinationOf(kind, type, link, host)
  const query = Object.entries(to?.query ?? {}).filter(([, value]) => value !== undefined).map((pair) => pair.join('='))
  expect([to?.path ?? 'nowhere', ...query].join(' ')).toBe(address)
})

test('asks a guest to log in before the lottery', () => {
  const asked: string[] = []
  diyNavTo({ link_type: 'draw', info: { drawId: 5 } }, 'home', (type) => asked.push(type))
  expect(asked).toEqual(['link'])
  expect(storage.get('fromurl')).toEqual({ url: '/standard/lottery/detail', query: { drawId: 5 } })
})
