import type { CategoryBranch, CategoryPicture } from '@/api/goods'
import { readJson } from '@/utils/attempt'

/** The pictures of a top category, in whatever form the mall keeps them. */
export const picturesOf = ({ mobileImage }: Pick<CategoryBranch, 'mobileImage'>): CategoryPicture[] => {
  const isOne = typeof mobileImage === 'string' && !mobileImage.startsWith('[')
  const pictures = isOne ? [{ imgUrl: mobileImage }] : typeof mobileImage === 'string' ? readJson(mobileImage) : mobileImage
  return Array.isArray(pictures) ? pictures.filter((picture) => picture?.imgUrl) : []
}
