import config from '@/config'
import { useStore } from '@/store'
import { multifileUpload, uploadOne, type UploadBatch } from '@/utils/common'

type Source = 'headImg' | 'evaluate' | 'afterSale' | 'goods' | 'video'

const paramsFor = (source: Source) => ({
  url: `${config.apiUrl}v3/oss/front/upload`,
  name: 'file',
  formData: { source },
  header: { Authorization: `Bearer ${useStore().userInfo.member_access_token}` },
})

/** Stores a member's file for the use that `source` names. Never rejects. */
export const uploadForMember = (filePath: string, source: Source) => uploadOne({ ...paramsFor(source), filePath })

/** The same for several files at once. */
export const uploadAllForMember = (source: Source, batch: Omit<UploadBatch, 'params'>) => multifileUpload({ ...batch, params: paramsFor(source) })
