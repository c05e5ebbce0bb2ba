import type { Id } from '@/api/goods'
import config from '@/config'
import type { UploadedFile } from '@/utils/common'
import { ask, upload, type Answer } from '@/utils/request'

/** Uploads a seller's file; `source` is its purpose. */
export const uploadForSeller = (filePath: string, source: 'goods' | 'video' | 'sellerApply') =>
  upload<Answer<UploadedFile & { fileId?: Id }>>('vendor', { url: `${config.apiUrl}v3/oss/seller/upload`, name: 'file', formData: { source }, filePath })

interface MaterialFile { filePath: string, fileUrl: string, path?: string, url?: string }

/**
 * Adds an uploaded file to the store's media library, from which goods take their pictures and videos.
 * Can be repeated after a lost response: the file is added only once.
 */
export const fileBindCategory = (fileIds: Id) =>
  ask<MaterialFile[] | undefined>({ method: 'POST', url: 'v3/system/seller/material/file/fileBindCategory', data: { fileIds, categoryId: 1 } })

/** Uploads a picture for a rich text. Returns its URL, or undefined if the server rejects the picture. */
export const uploadTextPicture = async (filePath: string): Promise<string | undefined> => {
  const address = (token: string) =>
    ({ url: `${config.apiUrl}v3/oss/ueditor/upload?${new URLSearchParams({ configPath: 'config.json', action: 'uploadimage', token })}` })
  const { state, url } = await upload<{ state: string | number, url?: string }>('vendor', { url: '', filePath, name: 'upfile' }, address)
  return state === 'SUCCESS' ? url : undefined
}
