import type { CategoryBranch, CategoryPicture } from '@/api/goods'
import { readJson } from '@/utils/attempt'

/** Pictures of a top-level category. The server sends a single URL, a JSON text or a list. */
export const picturesOf = ({ mobileImage }: Pick<CategoryBranch, 'mobileImage'>): CategoryPicture[] => {
  const isOne = typeof mobileImage === 'string' && !mobileImage.startsWith('[')
  const pictures = isOne ? [{ imgUrl: mobileImage }] : typeof mobileImage === 'string' ? readJson(mobileImage) : mobileImage
  return Array.isArray(pictures) ? pictures.filter((picture) => picture?.imgUrl) : []
}
