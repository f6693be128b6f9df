import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { compress } from 'hono/compress'

import { server } from './server'

// The built app and its sandbox server at one address, without the development server:
//   vite build --mode sandbox --outDir dist-sandbox
//   vite build --mode sandbox --ssr sandbox/start.ts --outDir dist-sandbox-server
//   PORT=4173 node dist-sandbox-server/start.js
const { PORT = '4173', APP = 'dist-sandbox' } = process.env

const site = new Hono()
  .use(compress())
  .use(serveStatic({ root: APP }))
  .route('/', server)
export const running = serve({ fetch: site.fetch, port: Number(PORT) }, ({ port }) =>
  console.log(`http://localhost:${port}`),
)
