import { watch } from 'vue'
import { TransportError } from '../http'
import type { Installer, PhoneError } from '../phone'
import { platform } from '../system'

/** Whether the error's message says that the plug-in has rejected the downloaded file. All other errors mean that the download has failed. */
const isRefusal = ({ message = '' }: PhoneError) => /signature|public key|index\.html|moved/i.test(message)

/** Downloads a new version of the app and opens it in Android's installer, which checks its signature and asks the user. */
const openPackage: Installer['openPackage'] = async (url, onProgress) => {
  const [{ Directory, Filesystem }, { FileOpener }] = await Promise.all([import('@capacitor/filesystem'), import('@capacitor-community/file-opener')])
  const listener = await Filesystem.addListener('progress', ({ bytes, contentLength }) => onProgress(bytes, Math.max(0, contentLength)))
  const file = await Filesystem.downloadFile({ url, path: 'update.apk', directory: Directory.Cache, progress: true })
    .catch(() => undefined)
    .finally(() => listener.remove())
  if (!file?.path) throw new TransportError('downloadFile:fail')
  await FileOpener.open({ filePath: file.path, contentType: 'application/vnd.android.package-archive' })
}

const liveUpdate = () => import('@capawesome/capacitor-live-update')

const installPages: Installer['installPages'] = async (url, onProgress) => {
  const { LiveUpdate } = await liveUpdate()
  const listener = await LiveUpdate.addListener('downloadBundleProgress', ({ downloadedBytes, totalBytes }) => onProgress(downloadedBytes, Math.max(0, totalBytes)))
  // Uses a new id each time, because the same version may be installed again.
  const bundleId = String(Date.now())
  try {
    await LiveUpdate.downloadBundle({ url, bundleId })
  } catch (error) {
    throw isRefusal(error as PhoneError) ? error : new TransportError('downloadFile:fail')
  } finally {
    await listener.remove()
  }
  await LiveUpdate.setNextBundle({ bundleId })
}

/** Installs updates. New web pages are installed only with the operator's public key: without the key their signature can't be checked. */
export const installer: Installer = {
  ...platform === 'android' && { openPackage },
  ...import.meta.env.VITE_UPDATE_KEY && {
    installPages,
    restart: async () => (await liveUpdate()).LiveUpdate.reload(),
  },
}

/** Confirms an update once a page has been drawn. An unconfirmed update is rolled back. */
export const confirmStart = (isPageDrawn: () => boolean | undefined) => {
  if (!installer.installPages) return
  const stop = watch(isPageDrawn, async (isDrawn) => {
    if (!isDrawn) return
    stop()
    await (await liveUpdate()).LiveUpdate.ready()
  })
}
