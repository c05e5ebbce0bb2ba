import { createServer } from 'vite'

// For another environment, Vite would prepare the packages again and take them away from servers that are already running.
process.env.NODE_ENV = 'test'

/** Serves the app from its sources, page by page: an unfinished page doesn't affect the others. */
export const serveSources = () =>
  createServer({ mode: 'demo', logLevel: 'warn', server: { middlewareMode: true, ws: false, hmr: false, watch: null } })
