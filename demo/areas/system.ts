import { create } from 'qrcode'
import { plain, refuse, told, type Endpoints } from '../answer'
import { picture } from '../pictures'
import { findProduct, offerPrice } from '../rules/prices'

const agreements: Record<string, [title: string, ...paragraphs: string[]]> = {
  register_agreement: ['用户服务协议', '欢迎使用 Lumenda。注册即表示您同意遵守本协议。', '请妥善保管您的账号和密码，账号仅限本人使用。', '商品信息、价格与库存以下单时页面显示为准。'],
  privacy_policy: ['隐私政策', '我们仅收集完成交易与配送所必需的信息。', '您可以随时查看、更正或删除您的个人信息，也可以注销账号。'],
  consumer_rights_protection_agreement: ['消费者权益保障', '支持七天无理由退货，质量问题由商家承担运费。'],
  presell_deposit_agreement: ['预售定金协议', '定金支付后，请在尾款时间内支付尾款；逾期未付，定金不予退还。'],
  ladder_deposit_agreement: ['阶梯团定金协议', '参团人数越多价格越低，尾款按活动结束时的阶梯价格计算。'],
  supper_member_agreement: ['超级会员服务协议', '会员权益自支付成功起生效，有效期内不可转让。'],
  business_residence_agreement: ['商家入驻协议', '入驻商家须保证所提交资料真实有效，并遵守平台的经营规则。'],
}

/** The app expects rich text with escaped HTML. */
const agreement = (code: string) => {
  const [title, ...paragraphs] = agreements[code] ?? agreements.privacy_policy
  const html = `<h3>${title}</h3>${paragraphs.map((text) => `<p>${text}</p>`).join('')}`
  return { content: html.replace(/</g, '&lt;').replace(/>/g, '&gt;') }
}

const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Picture for sharing goods or stores, with a QR code of the link. */
const poster = (title: string, price: string, link: string, image: string) => {
  const { body } = picture(image)
  const { size, data } = create(link).modules
  const dots = [...data].map((isDark, index) => isDark ? `M${index % size} ${Math.floor(index / size)}h1v1h-1z` : '').join('')
  return plain(`<svg xmlns="http://www.w3.org/2000/svg" width="600" height="960" font-family="sans-serif" fill="#223">
<rect width="600" height="960" fill="#fff"/><image width="600" height="600" href="data:image/svg+xml;base64,${Buffer.from(body).toString('base64')}"/>
<text x="36" y="680" font-size="30">${escaped(title.slice(0, 11))}</text><text x="36" y="750" font-size="44" fill="#ea1818">${price}</text><text x="36" y="900" font-size="36" fill="#58c144">Lumenda</text>
<path transform="translate(370 650) scale(${194 / size})" d="${dots}"/><text x="467" y="900" font-size="24" text-anchor="middle" fill="#889">扫一扫，看详情</text></svg>`, 'image/svg+xml')
}

export const endpoints: Endpoints = {
  'GET v3/system/front/agreement/detail': ({ data }) => agreement(data.agreementCode),
  'GET v3/system/seller/agreement/detail': ({ data }) => agreement(data.agreementCode),
  'POST v3/system/front/cooperateinfo/save': ({ data }) => data.cooName && data.cooPhone ? told('提交成功，我们会尽快与您联系') : refuse('请填写联系人和联系电话'),

  'GET v3/system/common/sharePoster': ({ mall, data, origin }) => {
    if (data.businessType === 'LIVE') {
      const live = mall.lives.find(({ liveId }) => liveId === Number(data.businessId))
      return live ? poster('正在直播', '', `${origin}/extra/live/livePlay?live_id=${live.liveId}`, live.liveCover) : plain('', 'text/plain', 404)
    }
    const found = findProduct(mall, data.businessId)
    if (!found) return plain('', 'text/plain', 404)
    const { goods, product } = found
    return poster(goods.goodsName, `¥${offerPrice(mall, goods, product)}`, `${origin}/standard/product/detail?productId=${product.productId}&goodsId=${goods.goodsId}`, goods.images[0])
  },
}
