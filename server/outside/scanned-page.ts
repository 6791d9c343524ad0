import { html } from 'hono/html'

/** Returns the page that another company's app shows after scanning a code. */
export const scannedPage = (app: string, colour: string, title: string, content: unknown) =>
  html`<!doctype html>
    <html lang="zh-CN">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <link rel="icon" href="data:," />
      <title>${app}</title>
      <style>
        body {
          margin: 0;
          padding: 64px 24px;
          background: #f5f6f8;
          color: #222;
          font: 16px/1.6 sans-serif;
          text-align: center;
        }
        h1 {
          font-size: 40px;
        }
        button {
          width: 100%;
          max-width: 320px;
          margin-top: 32px;
          padding: 14px;
          border: 0;
          border-radius: 8px;
          background: ${colour};
          color: #fff;
          font: inherit;
        }
      </style>
      <h1>${title}</h1>
      ${content}
    </html>`
