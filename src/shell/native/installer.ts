import { watch } from 'vue'
import { TransportError } from '../http'
import type { Installer, PhoneError } from '../phone'
import { platform } from '../system'

/** Recognises a file that the plug-in has rejected, by the error's message. All other errors mean that the download failed. */
const isRefusal = ({ message = '' }: PhoneError) => /signature|public key|index\.html|moved/i.test(message)

/** Android's installer checks that the new app is signed like this one, and asks the user. */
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
  // A new id each time: the same version may be installed again.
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

/** New pages are installed only with the operator's public key: without it their signature can't be checked. */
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
