import { get } from 'node:http'
import { inject } from 'vitest'
import { startMall } from '../../demo/server'
import type { Pages } from '../../demo/site'

const fromSources = (sources: string): Pages => ({ url, headers }, response) =>
  void get(new URL(url!, sources), { headers }, (answer) => {
    response.writeHead(answer.statusCode!, answer.headers)
    answer.pipe(response)
  })

/** Starts a demo server for a single test. It also serves the app. */
export const openMall = () => {
  const sources = inject('sources')
  return startMall(sources ? { pages: () => fromSources(sources) } : {})
}
