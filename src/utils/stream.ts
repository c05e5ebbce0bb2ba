interface Listener {
  /** The video element has its source, and can start to play. */
  ready: () => void
  /** The stream can't be loaded. Errors of the video element itself aren't reported here. */
  error: () => void
}

const isPlaylist = (url: string) => /\.m3u8($|\?)/i.test(url)

/** The URLs of a live stream, playlists first: not every web view can play the other formats. */
export const playlistsFirst = (...addresses: (string | undefined)[]) =>
  [...new Set(addresses)].flatMap((address) => address || []).sort((one, other) => Number(isPlaylist(other)) - Number(isPlaylist(one)))

/** Whether the browser can play playlists (HLS) by itself, as phones do. Other browsers need the library hls.js. */
const isNative = (video: HTMLVideoElement) => Boolean(video.canPlayType('application/vnd.apple.mpegurl'))

const attachLibrary = async (video: HTMLVideoElement, url: string, { ready, error }: Listener) => {
  const { default: Hls } = await import('hls.js/light')
  const player = new Hls({
    liveSyncDurationCount: 2,
    maxBufferLength: 20,
    backBufferLength: 10,
    // On phones, native code loads a playlist under another URL. The library finds the parts of the video relative to `responseURL`, so this must be the requested URL.
    xhrSetup: (request, address) => void Object.defineProperty(request, 'responseURL', { value: address }),
  })
  player.on(Hls.Events.MEDIA_ATTACHED, ready)
  player.on(Hls.Events.ERROR, (_, { fatal }) => fatal && error())
  player.loadSource(url)
  player.attachMedia(video)
  return () => player.destroy()
}

/** Loads a stream into a video element; returns a function that releases it. */
export const loadStream = (video: HTMLVideoElement, url: string, listener: Listener): (() => void) => {
  if (!isPlaylist(url) || isNative(video)) {
    video.src = url
    listener.ready()
    return () => {
      video.removeAttribute('src')
      video.load()
    }
  }
  let isOver = false
  const attached = attachLibrary(video, url, listener).catch(() => void (isOver || listener.error()))
  const release = async () => {
    isOver = true
    const destroy = await attached
    destroy?.()
  }
  return () => void release()
}
