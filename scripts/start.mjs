import { install } from './install.mjs'

install()

const { build, preview } = await import('vite')
await build({ logLevel: 'warn' })
const server = await preview({ preview: { host: process.argv.includes('--host') || undefined } })
server.printUrls()
