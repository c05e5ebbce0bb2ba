import type { Id } from '@/api/goods'
import config from '@/config'
import type { UploadedFile } from '@/utils/common'
import { ask, upload, type Answer } from '@/utils/request'

/** Stores a seller's file for the use that `source` names. */
export const uploadForSeller = (filePath: string, source: 'goods' | 'video' | 'sellerApply') =>
  upload<Answer<UploadedFile & { fileId?: Id }>>('vendor', { url: `${config.apiUrl}v3/oss/seller/upload`, name: 'file', formData: { source }, filePath })

interface MaterialFile { filePath: string, fileUrl: string, path?: string, url?: string }

/**
 * Puts an uploaded file among the store's materials, from which goods take their pictures and videos.
 * It lies there once, however often this is said: a lost answer costs nobody another upload.
 */
export const fileBindCategory = (fileIds: Id) =>
  ask<MaterialFile[] | undefined>({ method: 'POST', url: 'v3/system/seller/material/file/fileBindCategory', data: { fileIds, categoryId: 1 } })

/** Stores a picture of a rich text; gives its address, or nothing where the mall doesn't take it. */
export const uploadTextPicture = async (filePath: string): Promise<string | undefined> => {
  const address = (token: string) =>
    ({ url: `${config.apiUrl}v3/oss/ueditor/upload?${new URLSearchParams({ configPath: 'config.json', action: 'uploadimage', token })}` })
  const { state, url } = await upload<{ state: string | number, url?: string }>('vendor', { url: '', filePath, name: 'upfile' }, address)
  return state === 'SUCCESS' ? url : undefined
}
