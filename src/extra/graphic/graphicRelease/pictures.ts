import type { OwnWork } from '@/api/publish'
import { ifGranted, imageInfo } from '@/shell'
import { readJson } from '@/utils/attempt'
import type { UploadedFile } from '@/utils/common'

interface Size { width: number, height: number }

/** The pictures of an article, each with URL, path and, if stored, size. */
export const picturesOf = ({ videoImageUrl = [], videoImage = '', imageInfo: info }: OwnWork): UploadedFile[] => {
  const paths = videoImage.split(',')
  const sizes = readJson<Size[]>(info) ?? []
  return videoImageUrl.map((url, index) => ({ ...sizes[index], url, path: paths[index] ?? '' }))
}

const measure = async (url: string): Promise<Size> => {
  const { width, height } = await ifGranted(imageInfo(url)) ?? { width: 750, height: 750 }
  return { width, height }
}

/** The pictures' sizes; unknown sizes are measured. */
export const sizesOf = (pictures: UploadedFile[]) =>
  Promise.all(pictures.map(({ url, width, height }) => width && height ? { width, height } : measure(url)))
