import config from '@/config'

/** URL of the picture that the server creates for sharing goods or a live room. */
export const buildAppPosterUrl = (businessType: string, businessId: number | string) => {
  const type = String(businessType).toUpperCase()
  const id = Number(businessId)
  if (!['GOODS', 'LIVE'].includes(type) || !Number.isInteger(id) || id <= 0) throw new Error('分享信息不完整，请稍后重试')
  return `${config.apiUrl}v3/system/common/sharePoster?${new URLSearchParams({ businessType: type, businessId: String(id) })}`
}

export const isSuccessfulPosterDownload = (result?: { statusCode: number, tempFilePath: string }) =>
  result?.statusCode === 200 && Boolean(result.tempFilePath)
