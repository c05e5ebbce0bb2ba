import { Server } from 'socket.io'
import { areas } from './areas'
import type { Mall } from './mall'

/** Creates the server's state. The seed data is the same at each start; its times are relative to the current time. */
export const createMall = (now: () => number = Date.now): Mall => {
  let ahead = 0
  const mall = {
    clock: { now: () => now() + ahead, advance: (ms: number) => void (ahead += ms) },
    io: new Server({ serveClient: false, destroyUpgrade: false }),
    next: (path, trouble) => void mall.troubles.push({ path, ...trouble }),
    reset: () => {
      ahead = 0
      Object.assign(mall, { requests: [], unanswered: [], troubles: [], nulls: undefined })
      for (const { seed } of areas) seed?.(mall)
    },
  } as Mall
  mall.reset()
  for (const { sockets } of areas) sockets?.(mall)
  return mall
}
