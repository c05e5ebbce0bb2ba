import type { Id } from '@/api/goods'
import config from '@/config'
import { uploadFile } from '@/shell'
import { useStore } from '@/store'
import { readJson } from '@/utils/attempt'
import { uploadOne, type UploadedFile } from '@/utils/common'
import { requestList } from '@/utils/request'

/** Stores a seller's file for the use that `source` names. Never rejects. */
export const uploadForSeller = async (filePath: string, source: 'goods' | 'video' | 'sellerApply') => {
  const answer = await uploadOne({
    url: `${config.apiUrl}v3/oss/seller/upload`,
    filePath,
    name: 'file',
    formData: { source },
    header: { Authorization: `Bearer ${useStore().userInfo.vendor_access_token}` },
  })
  return answer as typeof answer & { data?: UploadedFile & { fileId?: Id } }
}

interface MaterialFile { filePath: string, fileUrl: string, path?: string, url?: string }

/** Puts an uploaded file among the store's materials, from which goods take their pictures and videos. */
export const fileBindCategory = (fileIds: Id) =>
  requestList<MaterialFile>({ url: 'v3/system/seller/material/file/fileBindCategory', method: 'POST', data: { fileIds, categoryId: 1 } })

/** Stores a picture of a rich text; gives its address, or nothing. */
export const uploadTextPicture = async (filePath: string): Promise<string | undefined> => {
  const query = new URLSearchParams({ configPath: 'config.json', action: 'uploadimage', token: String(useStore().userInfo.vendor_access_token) })
  const answer = await uploadFile({ url: `${config.apiUrl}v3/oss/ueditor/upload?${query}`, filePath, name: 'upfile' }).catch(() => undefined)
  const { state, url } = readJson<{ state: string, url: string }>(answer?.data) ?? {}
  return state === 'SUCCESS' ? url : undefined
}
