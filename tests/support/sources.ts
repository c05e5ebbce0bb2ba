import { createServer } from 'vite'

// With another value, Vite would rebuild its cache of packages, which other running servers still use.
process.env.NODE_ENV = 'test'

/** Serves the app from its sources, page by page: an unfinished page doesn't affect the others. */
export const serveSources = () =>
  createServer({ mode: 'demo', logLevel: 'warn', server: { middlewareMode: true, ws: false, hmr: false, watch: null } })
