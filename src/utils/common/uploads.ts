import config from '@/config'

/** The mall takes no such file. */
export const isTooLarge = ({ size }: { size: number }) => size > config.uploadMaxSize * 1024 * 1024

/** `url` is for showing the file, `path` for sending it back. Pictures tell their size in pixels. */
export interface UploadedFile { url: string, path: string, width?: number, height?: number }
