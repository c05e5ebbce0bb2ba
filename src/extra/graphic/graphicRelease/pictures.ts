import type { OwnWork } from '@/api/publish'
import { ifGranted, imageInfo } from '@/shell'
import { readJson } from '@/utils/attempt'
import type { UploadedFile } from '@/utils/common'

interface Size { width: number, height: number }

/** The pictures of an article, each with its address, its path and, as far as the mall knows it, its size. */
export const picturesOf = ({ videoImageUrl = [], videoImage = '', imageInfo: info }: OwnWork): UploadedFile[] => {
  const paths = videoImage.split(',')
  const sizes = readJson<Size[]>(info) ?? []
  return videoImageUrl.map((url, index) => ({ ...sizes[index], url, path: paths[index] ?? '' }))
}

const measure = async (url: string): Promise<Size> => {
  const { width, height } = await ifGranted(imageInfo(url)) ?? { width: 750, height: 750 }
  return { width, height }
}

/** What isn't known is measured. */
export const sizesOf = (pictures: UploadedFile[]) =>
  Promise.all(pictures.map(({ url, width, height }) => width && height ? { width, height } : measure(url)))
