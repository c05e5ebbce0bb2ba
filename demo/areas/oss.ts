import { plain, refuse, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { bearer } from '../tokens'

interface StoredFile { path: string, type: string, content: Buffer }

declare module '../mall' {
  interface Mall {
    /** Uploaded files; a file's id is its position in the list, from 1. */
    uploads: StoredFile[]
  }
}

export const seed = (mall: Mall) => {
  // Update package of the app.
  mall.uploads = [{ path: '/uploads/lumenda.wgt', type: 'application/octet-stream', content: Buffer.alloc(3_000_000) }]
}

/** Width and height of a PNG, GIF or JPEG. */
const sizeOf = (file: Buffer) => {
  if (file.toString('latin1', 1, 4) === 'PNG') return { width: file.readUInt32BE(16), height: file.readUInt32BE(20) }
  if (file.toString('latin1', 0, 3) === 'GIF') return { width: file.readUInt16LE(6), height: file.readUInt16LE(8) }
  // A JPEG consists of segments. The segment that describes the frame contains the size.
  for (let at = 2; at + 9 < file.length && file[at] === 0xFF; at += 2 + file.readUInt16BE(at + 2)) {
    const kind = file[at + 1]
    if (kind >= 0xC0 && kind <= 0xCF && ![0xC4, 0xC8, 0xCC].includes(kind)) return { width: file.readUInt16BE(at + 7), height: file.readUInt16BE(at + 5) }
  }
  return {}
}

const store = ({ mall, files, origin }: Context) => {
  const file = files[0] ?? refuse('请选择文件')
  const ending = /\.\w+$/.exec(file.name)?.[0] ?? `.${file.type.split(/[/+]/)[1] ?? 'bin'}`
  const path = `/uploads/${mall.uploads.length + 1}${ending}`
  mall.uploads.push({ path, type: file.type, content: file.content })
  return { fileId: mall.uploads.length, path, url: origin + path, ...sizeOf(file.content) }
}

export const endpoints: Endpoints = {
  'POST v3/oss/front/upload': (context) => context.member && store(context),
  'POST v3/oss/seller/upload': (context) => context.seller && store(context),

  /** The rich-text editor expects its own response format, and sends the token in the query. */
  'POST v3/oss/ueditor/upload': (context) =>
    plain(bearer(context.mall, context.data.token, 'vendor') ? { state: 'SUCCESS', url: store(context).url } : { state: '请先登录' }),

  'POST v3/system/seller/material/file/fileBindCategory': ({ mall, data, origin }) =>
    data.fileIds.split(',').map((id) => {
      const { path } = mall.uploads[Number(id) - 1] ?? refuse('文件不存在')
      return { filePath: path, fileUrl: origin + path }
    }),
}
