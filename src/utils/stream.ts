interface Listener {
  /** The element has its source: it can be told to play. */
  ready: () => void
  /** The stream can't be had; errors of the element itself are its own to tell. */
  error: () => void
}

const isPlaylist = (url: string) => /\.m3u8($|\?)/i.test(url)

/** Where a live can be watched: the playlists first, since no web view plays the other kinds for sure. */
export const playlistsFirst = (...addresses: (string | undefined)[]) =>
  [...new Set(addresses)].flatMap((address) => address || []).sort((one, other) => Number(isPlaylist(other)) - Number(isPlaylist(one)))

/** Streams come as playlists of short pieces: phones play them by themselves, other browsers need the library. */
const isNative = (video: HTMLVideoElement) => Boolean(video.canPlayType('application/vnd.apple.mpegurl'))

const attachLibrary = async (video: HTMLVideoElement, url: string, { ready, error }: Listener) => {
  const { default: Hls } = await import('hls.js/light')
  const player = new Hls({
    liveSyncDurationCount: 2,
    maxBufferLength: 20,
    backBufferLength: 10,
    // A phone's app fetches for its web view, under addresses of its own: a playlist's pieces lie beside the one that was asked for.
    xhrSetup: (request, address) => void Object.defineProperty(request, 'responseURL', { value: address }),
  })
  player.on(Hls.Events.MEDIA_ATTACHED, ready)
  player.on(Hls.Events.ERROR, (_, { fatal }) => fatal && error())
  player.loadSource(url)
  player.attachMedia(video)
  return () => player.destroy()
}

/** Gives a video element an address to play; answers how to let go of it. */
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
