import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { buildNumber } from './build/edition.ts'
import { rpx } from './build/rpx.ts'
import { vantStyles } from './build/vantStyles.ts'
import { browserslist, dependencies, version } from './package.json'

const src = fileURLToPath(new URL('./src', import.meta.url))

export default defineConfig(({ mode }) => ({
  plugins: [vue({ features: { optionsAPI: false } }), vantStyles()],
  resolve: { alias: { '@': src } },
  css: { postcss: { plugins: [rpx()] } },
  // `__DEMO__` includes the demo's simulated phone, which production builds leave out.
  define: { __DEMO__: JSON.stringify(mode !== 'production'), __APP_VERSION__: JSON.stringify(version), __APP_BUILD__: JSON.stringify(String(buildNumber)) },
  // One cache per mode: servers of different modes that run side by side would delete each other's files.
  cacheDir: `.cache/vite/${mode}`,
  // All dependencies are listed, so that Vite needn't scan the pages for them: it would fail at a half-written page.
  optimizeDeps: { noDiscovery: true, include: Object.keys(dependencies) },
  // browserslist's "iOS 15" is "ios15" here.
  build: { target: browserslist.map((name) => name.toLowerCase().replace(' ', '')), chunkSizeWarningLimit: 600 },
  // A regular expression that the oldest browsers can't parse ends the build: it can't be translated.
  esbuild: { logOverride: { 'unsupported-regexp': 'error' } },
  test: {
    slowTestThreshold: 10_000,
    silent: 'passed-only',
    projects: [
      {
        extends: true,
        test: { name: 'unit', environment: 'happy-dom', include: ['{src,demo,build}/**/*.test.ts'], setupFiles: 'tests/support/setup.ts', restoreMocks: true },
      },
      ...[{ name: 'journeys', include: ['tests/**/*.test.ts'] }, { name: 'walk', include: ['tests/walk/*.walk.ts'] }].map((test) => ({
        extends: true as const,
        test: { ...test, environment: 'node', globalSetup: 'tests/support/run.ts', testTimeout: 180_000, expect: { poll: { timeout: 30_000 } }, hookTimeout: 60_000 },
      })),
    ],
  },
}))
