import type { Server } from 'node:http'
import { parseArgs } from 'node:util'
import { accounts, password } from './areas/accounts'
import { smsCode } from './areas/codes'
import { startMall } from './server'

const { values: { port, dev } } = parseArgs({ options: { port: { type: 'string', default: '5173' }, dev: { type: 'boolean' } } })

/** Serves the app from its sources and updates the browser at each change. */
const fromSources = async (server: Server) => {
  const { createServer } = await import('vite')
  const vite = await createServer({ server: { middlewareMode: true, hmr: { server } } })
  return vite.middlewares
}

const { url, mall } = await startMall({ port: Number(port), pages: dev ? fromSources : undefined }).catch((error: NodeJS.ErrnoException) => {
  if (error.code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken. Try another one: npm ${dev ? 'run dev' : 'start'} -- --port ${Number(port) + 1}`)
  process.exit(1)
})

const logins = mall.members.map(({ memberId, memberMobile, memberName, memberNickName }) =>
  `  ${(memberMobile || memberName).padEnd(11)}  ${memberNickName}（${accounts[memberId].note}）`)
console.log(`
The demo mall is open: ${url}
What sellers, riders and time do: ${url}/demo

Password of all accounts: ${password}, SMS code: ${smsCode}
${logins.join('\n')}
`)
