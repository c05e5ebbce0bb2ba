import config from '@/config'
import { useStore } from '@/store'
import { uploadOne } from '@/utils/common'

/** Stores a member's file for the use that `source` names. Never rejects. */
export const uploadForMember = (filePath: string, source: 'headImg' | 'evaluate' | 'afterSale' | 'goods' | 'video') =>
  uploadOne({
    url: `${config.apiUrl}v3/oss/front/upload`,
    filePath,
    name: 'file',
    formData: { source },
    header: { Authorization: `Bearer ${useStore().userInfo.member_access_token}` },
  })
