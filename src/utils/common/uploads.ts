import config from '@/config'
import { uploadFile, type Upload } from '@/shell'
import { getCurLanguage as L } from '../base/language'

/** The mall takes no such file. */
export const isTooLarge = ({ size }: { size: number }) => size > config.uploadMaxSize * 1024 * 1024

/** `url` is for showing the file, `path` for sending it back. Pictures tell their size in pixels. */
export interface UploadedFile { url: string, path: string, width?: number, height?: number }
interface UploadAnswer { state: number, msg?: string, data: UploadedFile }

export interface UploadBatch {
  /** Addresses of local files. */
  fileArray?: string[]
  params?: Omit<Upload, 'filePath'>
  success?: (answers: UploadAnswer[]) => void
  /** Gets the first file's answer that went wrong; `status` 200 when all are well. */
  fail?: (failure: { status?: 200, state?: number, msg?: string }) => void
}

/** Uploads one file; a lost connection is an answer, too. */
export const uploadOne = async (params: Upload): Promise<UploadAnswer | { state: number, msg: string, data?: undefined }> => {
  try {
    const { data } = await uploadFile(params)
    return JSON.parse(data)
  } catch {
    return { state: 255, msg: L('网络异常，请稍后重试') }
  }
}

/** Uploads all files at once, then tells first what has arrived, then what hasn't. */
export const multifileUpload = async ({ fileArray, params, success, fail }: UploadBatch): Promise<void> => {
  if (!fileArray || !params) return
  const answers = await Promise.all(fileArray.map((filePath) => uploadOne({ ...params, filePath })))
  const arrived = answers.filter((answer) => answer.state === 200) as UploadAnswer[]
  if (arrived.length) success?.(arrived)
  fail?.(answers.find(({ state }) => state !== 200) ?? { status: 200, msg: 'no errors' })
}
