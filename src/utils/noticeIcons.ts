import config from '@/config'

const icons: Record<string, string> = { system_news: 'icon60', order_news: 'icon20', assets_news: 'icon10', appointment_news: 'icon70', after_sale_news: 'icon30' }

/** The picture of a category of the mall's messages; a new one has none yet. */
export const noticeIcon = (tplTypeCode: string) =>
  Object.hasOwn(icons, tplTypeCode) ? `${config.imgUrl}member/${icons[tplTypeCode]}.png` : undefined
