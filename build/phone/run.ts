import { execFileSync } from 'node:child_process'
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import config from '../../capacitor.config.ts'
import { edits } from './edits.ts'
import { faceOf } from './face.ts'

const system = process.argv[2] as keyof typeof edits
if (!(system in edits)) throw new Error('Which phone: android or ios?')

const run = (...command: string[]) => execFileSync('npx', command, { stdio: 'inherit' })
/** Capacitor's CLI needs a newer Node.js than the rest of the project. */
const cap = (...command: string[]) => run('-y', 'node@24', 'node_modules/@capacitor/cli/bin/capacitor', ...command)

// Deletes the last build, so that `cap add` only creates the project and copies no files of the app.
rmSync(config.webDir!, { recursive: true, force: true })
if (!existsSync(system)) {
  cap('add', system, ...system === 'ios' ? ['--packagemanager', 'SPM'] : [])
  run(...faceOf(system))
}
run('vite', 'build', '--outDir', config.webDir!, '--logLevel', 'warn')
cap('sync', system)
for (const [file, edit] of Object.entries(edits[system])) {
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, edit(existsSync(file) ? readFileSync(file, 'utf8') : ''))
}
console.log(`\nThe project is ready: open ${system === 'ios' ? 'ios/App/App.xcodeproj in Xcode' : 'android/ in Android Studio'}`)
