import { createServer as createVite } from 'vite'
import { accounts, password } from './areas/accounts'
import { smsCode } from './areas/codes'
import { startMall } from './server'

const option = (name: string) => process.argv[process.argv.indexOf(`--${name}`) + 1]
const port = process.argv.includes('--port') ? Number(option('port')) : 5173

/** The app from its sources, renewed in the browser at each change. */
const fromSources = process.argv.includes('--dev')
  ? async (server: import('node:http').Server) => {
    const vite = await createVite({ server: { middlewareMode: true, hmr: { server } } })
    return vite.middlewares
  }
  : undefined

const { url, mall } = await startMall({ port, pages: fromSources })

const logins = mall.members.map(({ memberId, memberMobile, memberName, memberNickName }) =>
  `  ${memberMobile || memberName.padEnd(11)}  ${memberNickName}（${accounts[memberId].note}）`)
console.log(`
The demo mall is open: ${url}
What sellers, riders and time do: ${url}/demo

Password of all accounts: ${password}, SMS code: ${smsCode}
${logins.join('\n')}
`)
