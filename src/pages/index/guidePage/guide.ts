export interface Guide { type: 'image' | 'swiper' | 'video', url: string[] }

/** The introduction set up by the mall; undefined when there is none, or when its JSON is broken. */
export const readGuide = (text: string | undefined): Guide | undefined => {
  try {
    const { type, data } = JSON.parse(text ?? '') as { type?: string, data?: unknown }
    const url = [data].flat().filter((address): address is string => typeof address === 'string' && address !== '')
    if (!url.length || type !== 'image' && type !== 'video') return undefined
    return { type: type === 'image' && url.length > 1 ? 'swiper' : type, url }
  } catch {
    return undefined
  }
}
