import { createServer } from 'vite'

// Vite prepares the packages anew for another environment, and takes them from the servers that already run.
process.env.NODE_ENV = 'test'

/** Serves the app from its sources, page by page: one that is being written doesn't hinder the others. */
export const serveSources = () =>
  createServer({ mode: 'demo', logLevel: 'warn', server: { middlewareMode: true, ws: false, hmr: false, watch: null } })
