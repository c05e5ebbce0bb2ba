import { createServer } from 'vite'

/** Serves the app from its sources, page by page: one that is being written doesn't hinder the others. */
export const serveSources = () =>
  createServer({ mode: 'demo', logLevel: 'warn', server: { middlewareMode: true, ws: false, hmr: false, watch: null } })
