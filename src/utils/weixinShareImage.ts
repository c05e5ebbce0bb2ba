import { compressImage, imageInfo } from '@/shell'

/** Longest side and quality, tried one after the other. */
const steps = [[480, 80], [320, 65], [240, 45], [160, 30]] as const
const tooLarge = 20480

/** Shrinks a share cover below the size limit of a mini-program card. */
export const prepareWeixinShareImage = async (source: string) => {
  const { path, width, height } = await imageInfo(source)
  if (!path || !(width > 0 && height > 0)) throw new Error('分享封面读取失败')
  for (const [side, quality] of steps) {
    const scale = Math.min(1, side / Math.max(width, height))
    const result = await compressImage(path, { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)), quality })
    if (result.target && result.size > 0 && result.size < tooLarge) return result
  }
  throw new Error('分享封面压缩失败，请更换封面后重试')
}
