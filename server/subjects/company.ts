/*
 * Returns the addresses of the company's licences, and serves its website as a complete HTML page.
 * The licences exist for a single company id, and any other id is refused like removed content.
 */
import { refuse } from '../base/call'
import type { Routes } from '../records/call'

/** The licences and the website of the company that runs the platform. */

const OPERATOR = 5

/**
 * Styles are inline, and the picture's path has no host, so the page works under whichever host it
 * is opened with.
 */
const site = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
  <title>Tovimo</title><style>body{margin:0;font:16px/1.8 sans-serif;color:#26221f;background:#fff9f8}
  img{display:block;width:100%}main{padding:24px}h1{margin:0;font-size:26px}h2{margin:24px 0 4px;font-size:18px}p{margin:0}</style>
  <img src="/cdn/uploads/scene/8.png" alt=""><main><h1>让每一次出门都放心</h1>
  <p>Tovimo 连接养宠家庭与经过审核的伴宠师，提供上门喂养、遛狗、洗护和宠物托运服务。</p>
  <h2>我们在做什么</h2><p>实名认证、岗位考试、服务记录和意外保障，让陌生人的帮助变得可靠。</p>
  <h2>联系我们</h2><p>客服热线 400-820-1126，每天 9:00 至 21:00</p></main></html>`

export const routes: Routes = {
  'GET /v1.rededa.operationaltools.company/detail': ({ input, origin }) =>
    input.number('id') === OPERATOR
      ? { businesslicense: ['business', 'service'].map((name) => `${origin}/cdn/uploads/licence/${name}.png`) }
      : refuse('内容不存在或已下架'),
  'GET /index/rededa/index/index.html': () =>
    new Response(site, { headers: { 'Content-Type': 'text/html; charset=utf-8' } }),
}
