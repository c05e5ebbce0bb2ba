import { platform } from './system'

const plugin = async () => {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  return { Filesystem, directory: Directory.Cache }
}

const filesOf = async (path: string) => {
  const { Filesystem, directory } = await plugin()
  return (await Filesystem.readdir({ path, directory })).files
}

/** In bytes. */
export const cacheSize = async (path = ''): Promise<number> => {
  const sizes = (await filesOf(path)).map(({ name, type, size }) => type === 'directory' ? cacheSize(`${path}/${name}`) : size)
  return (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0)
}

/** Empties the cache, as far as the system lets it. `onCleared` runs after each directory on Android, else once at the end. */
export const clearCache = async (onCleared: () => void) => {
  const { Filesystem, directory } = await plugin()
  const isAndroid = platform === 'android'
  for (const { name: path, type } of await filesOf('')) {
    const isDirectory = type === 'directory'
    const isGone = await (isDirectory ? Filesystem.rmdir({ path, directory, recursive: true }) : Filesystem.deleteFile({ path, directory }))
      .then(() => true, () => false)
    if (isAndroid && isDirectory && isGone) onCleared()
  }
  if (!isAndroid) onCleared()
}
