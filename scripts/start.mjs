/*
 * Builds and previews the app; Vite is imported only after `install` has run.
 */
import { install } from './install.mjs'

install()

const { createBuilder, preview } = await import('vite')
await (await createBuilder({ logLevel: 'warn' })).buildApp()
const server = await preview({ preview: { host: process.argv.includes('--host') || undefined } })
server.printUrls()
