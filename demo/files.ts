import { readFileSync } from 'node:fs'
import type { Mall } from './mall'
import { tile } from './map/drawing'
import { picture, voice } from './pictures'
import { films } from './pictures/film'
import { own } from './pictures/shapes'
import type { Content } from './site'
import { streamFile } from './stream'

/** The short video named in the URL. Unknown names get the camera's video. */
const film = (url: string): Content => {
  const [, name = ''] = /^\/video\/(\w+)/.exec(url) ?? []
  return { type: 'video/mp4', body: readFileSync(`demo/films/${own(films, name) ? name : 'camera'}.mp4`), cache: 'max-age=3600' }
}

const tilePath = /^\/map\/tiles\/(\d+)\/(\d+)\/(\d+)\.png/

/** Returns the file for a URL. Uploads are kept in memory, pictures are drawn when they are requested. */
export const fileOf = (mall: Mall, url: string): Content | undefined => {
  const upload = mall.uploads.find(({ path }) => path === url.split('?')[0])
  if (upload) return { type: upload.type, body: upload.content }

  const [zoom, column, row] = tilePath.exec(url)?.slice(1).map(Number) ?? []
  if (row !== undefined) return { type: 'image/png', body: tile(zoom, column, row), cache: 'max-age=86400' }

  if (url.startsWith('/video/')) return streamFile(url) ?? film(url)
  if (/^\/mobile\/.*\.mp3/.test(url)) return voice(url)
  return /^\/(mobile|images)\//.test(url) ? { ...picture(url), cache: 'max-age=3600' } : undefined
}
