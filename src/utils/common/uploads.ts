import config from '@/config'

export const isTooLarge = ({ size }: { size: number }) => size > config.uploadMaxSize * 1024 * 1024

/** `url` is for showing the file, `path` for sending it back to the server. Pictures also have their size in pixels. */
export interface UploadedFile { url: string, path: string, width?: number, height?: number }
