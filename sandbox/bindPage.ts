import { Hono } from 'hono'
import { html, raw } from 'hono/html'

const page = (title: string, body: unknown, script = '') =>
  html`<!doctype html>
    <html lang="zh-CN">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <title>${title}</title>
      <style>
        body {
          padding: 24px;
          font: 16px/1.6 sans-serif;
          text-align: center;
        }
        a {
          display: block;
          padding: 12px;
          margin: 16px 0;
          color: #c4330e;
          text-decoration: none;
          border: 1px solid;
          border-radius: 24px;
        }
      </style>
      <h2>${title}</h2>
      ${body}
      <script>
        ${raw(script)}
      </script>
    </html>`

// Asks the app for its sign-in, binds with it, and tells the app that it is done.
const BIND = `
  const say = (message) => parent.postMessage(message, location.origin)
  window.receiveAppMessage = async ({ token }) => {
    const headers = { Authentication: token, 'Content-Type': 'application/json' }
    const answer = await fetch('/lanyu/xianyu/bindByPage', { method: 'POST', headers, body: '{}' })
    document.querySelector('p').textContent = (await answer.json()).message
    setTimeout(() => say({ action: 'back' }), 800)
  }
  // In a browser the app reaches a page only once it is there.
  addEventListener('load', () => setTimeout(() => say({ action: 'token' }), 100))`

/** The authorisation page of the second-hand market, and the page to which it returns. */
export const bindPage = new Hono()
  .get('/authorize', ({ req, html: send }) => {
    const back = `${req.query('redirect_uri') ?? '/host/second-hand/bind'}?code=sandbox`
    return send(
      page(
        '闲鱼授权',
        html`<p>同意将闲鱼账号授权给澜驭？</p>
          <a href="${back}">同意授权</a><a href="/host/second-hand/stranger">其他网站索取登录信息</a>`,
      ),
    )
  })
  .get('/bind', ({ html: send }) => send(page('闲鱼绑定', html`<p>正在绑定...</p>`, BIND)))
  .get('/stranger', ({ html: send }) => send(page('其他网站', html`<p>等待登录信息...</p>`, BIND)))
