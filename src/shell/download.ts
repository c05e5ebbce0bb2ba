import { Capacitor } from '@capacitor/core'
import { downloadFile, type Download, type DownloadedFile } from './http'

/** Fetches a large file for the phone itself: it goes to a place that the installer can read. */
export const downloadForPhone = async ({ url, onProgress }: Download, name: string): Promise<DownloadedFile> => {
  if (!Capacitor.isNativePlatform()) return downloadFile({ url, onProgress, timeout: 0 })
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const listener = await Filesystem.addListener('progress', ({ bytes, contentLength }) => onProgress?.(bytes, contentLength))
  try {
    const { path } = await Filesystem.downloadFile({ url, path: name, directory: Directory.Cache, progress: true })
    return { statusCode: path ? 200 : 0, tempFilePath: path ?? '' }
  } finally {
    await listener.remove()
  }
}
