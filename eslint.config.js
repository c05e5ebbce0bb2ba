import { existsSync } from 'node:fs'
import { dirname, join, relative } from 'node:path'
import stylistic from '@stylistic/eslint-plugin'
import compat from 'eslint-plugin-compat'
import vue from 'eslint-plugin-vue'
import { defineConfig } from 'eslint/config'
import ts from 'typescript-eslint'

/**
 * Layers of the code, the lowest first. A file imports from its own layer and from those below it;
 * files that lie directly in src/ (the start module, the router) may import from all of them.
 */
const floors = [
  ['shell'],
  ['config'],
  ['store'],
  ['api', 'utils', 'diyStyle'],
  ['composables'],
  ['components'],
  // Tasks that run by themselves when the app starts or is opened from outside: notifications, links, updates.
  ['launch'],
  ['pages', 'standard', 'extra', 'subcontracting', 'vendor'],
]
const start = ['router', 'main', 'App', 'instance', 'lifecycle']

const importsOf = (folders) => `^(@|(\\.\\./)+(src)?)/?(${folders.join('|')})(/|\\.|$)`
const floorRule = (folders, index) => ({
  files: folders.map((folder) => `src/${folder}/**/*.{ts,vue}`),
  ignores: ['**/*.test.ts'],
  rules: {
    '@typescript-eslint/no-restricted-imports': ['error', {
      patterns: [
        { regex: importsOf([...floors.slice(index + 1).flat(), ...start]), message: 'Imports point down: pages, launch, components, composables, api and utils, store, config, shell.' },
        ...index ? [{ regex: '^@capacitor/', message: 'Only src/shell touches the phone.' }] : [],
      ],
    }],
  },
})

/** Keeps pages out of each other's folders: `detail/` beside `detail.vue` holds the parts of that page alone. */
const privateParts = {
  meta: { schema: [] },
  create: (context) => {
    const file = relative(import.meta.dirname, context.filename)
    return {
      ImportDeclaration: (node) => {
        const source = String(node.source.value)
        const target = source.startsWith('@/') ? source.replace('@', 'src') : source.startsWith('.') ? join(dirname(file), source) : ''
        const folders = target.split('/').map((_, index, all) => all.slice(0, index).join('/')).filter(Boolean)
        const foreign = folders.find((folder) => !folder.includes('/component') && existsSync(`${folder}.vue`) && !file.startsWith(`${folder}/`) && file !== `${folder}.vue`)
        if (foreign) context.report({ node, message: `This is a part of ${foreign}.vue alone. What several pages use lies in a folder above them, or in src/components.` })
      },
    }
  },
}

const browser = ['localStorage', 'sessionStorage', 'history', 'navigator', 'open']
const message = 'Only src/shell touches the browser: use what it offers, or add what it lacks.'

export default defineConfig(
  { ignores: ['dist', 'android', 'ios', '.cache', 'public'] },
  ts.configs.recommended,
  vue.configs['flat/essential'],
  stylistic.configs.customize({ arrowParens: true, braceStyle: '1tbs' }),
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/component-api-style': ['error', ['script-setup']],
      'vue/block-lang': ['error', { script: { lang: 'ts' } }],
      'vue/no-undef-components': ['error', { ignorePatterns: ['PopupLayer', 'loadingState', 'LoadFailed', 'emptyData', 'loginPop', 'svgGroup', 'TopHeader'] }],
      'vue/no-unused-refs': 'error',
      'vue/no-ref-object-reactivity-loss': 'error',
      'vue/html-indent': 'error',
      'vue/html-quotes': 'error',
      'vue/html-self-closing': ['error', { html: { void: 'never', normal: 'always', component: 'always' } }],
      'vue/mustache-interpolation-spacing': 'error',
      'vue/no-multi-spaces': 'error',
      // `PageFrame.vue` changes the state of the `page` object that it gets as a prop.
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
    },
  },
  {
    rules: {
      'eqeqeq': ['error', 'always', { null: 'ignore' }],
      'no-console': ['error', { allow: ['warn', 'error'] }],
      'no-var': 'error',
      'prefer-const': ['error', { destructuring: 'all' }],
      'object-shorthand': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_', destructuredArrayIgnorePattern: '^_' }],
      '@typescript-eslint/no-non-null-assertion': 'off',
      '@stylistic/member-delimiter-style': ['error', { multiline: { delimiter: 'none' }, singleline: { delimiter: 'comma' } }],
      '@stylistic/max-statements-per-line': 'off',
      '@stylistic/multiline-ternary': 'off',
      '@stylistic/operator-linebreak': 'off',
      '@stylistic/no-mixed-operators': 'off',
      '@stylistic/quotes': ['error', 'single', { avoidEscape: true, allowTemplateLiterals: 'always' }],
    },
  },
  { files: ['{demo,tests,build}/**/*.ts', '*.ts'], rules: { 'no-console': 'off' } },
  ...floors.map(floorRule),
  {
    files: ['src/api/**/*.ts'],
    rules: {
      'no-restricted-syntax': ['error', {
        selector: 'TSNullKeyword',
        message: 'Answers come without nulls: write "?" for what may be absent. Where a null tells something, see TellingNull in src/utils/request.ts.',
      }],
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    ignores: ['src/shell/**', '**/*.test.ts'],
    rules: {
      'no-restricted-globals': ['error', ...browser.map((name) => ({ name, message }))],
      'no-restricted-properties': ['error', ...['window', 'globalThis'].flatMap((object) => browser.map((property) => ({ object, property, message })))],
    },
  },
  {
    files: [`src/{${floors.at(-1).join()}}/**/*.{ts,vue}`],
    ignores: ['**/*.test.ts'],
    plugins: { house: { rules: { 'private-parts': privateParts } } },
    rules: { 'house/private-parts': 'error' },
  },
  {
    files: [`src/{${floors.slice(4).flat().join()}}/**/*.{ts,vue}`],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-syntax': ['error', {
        selector: 'CallExpression[callee.property.name="catch"] > ArrowFunctionExpression[params.length=0]',
        message: 'Who acts or reads hears how it ended: useAnswer and usePagedList read, useOnce and useBusy act. What the phone may refuse goes through ifGranted.',
      }],
    },
  },
  {
    // The app uses only what the browsers in package.json's browserslist support; stylelint.config.js checks the styles.
    files: ['src/**/*.{ts,vue}'],
    ignores: ['**/*.test.ts'],
    plugins: { compat },
    // src/shell/olderPhones.ts has a polyfill for the first; the second is used only where it exists.
    settings: { polyfills: ['Object.hasOwn', 'screen.orientation'] },
    rules: {
      'compat/compat': 'error',
      'vue/no-restricted-syntax': ['error', {
        selector: 'VAttribute[key.argument.name=style] Property[key.name=/^(rotate|scale|translate)$/]',
        message: 'Older web views know transform alone.',
      }],
    },
  },
  {
    files: ['{demo,tests}/**/*.ts'],
    ignores: ['demo/phone.ts', 'tests/walk/walk.ts'],
    rules: {
      '@typescript-eslint/no-restricted-imports': ['error', {
        patterns: [{ regex: '^(@|(\\.\\./)+src)/(?!api/codes/)', allowTypeImports: true, message: 'The demo server doesn\'t run the app: import its types and codes only.' }],
      }],
    },
  },
)
