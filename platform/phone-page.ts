/*
 * Builds one constant HTML string: a page whose iframe, 390 by 844 CSS pixels plus a border of 10
 * on each side, loads the site's root path. The links below it work through the frame's name:
 * those with the target `phone` load inside the iframe, while the last one has no target and so
 * replaces the whole page with the app.
 */
import { tenant } from '../settings/tenants/demo.ts'

/**
 * The colours are filled in once, when the module loads. The shadow appends `66` to
 * COLOR_PRIMARY_DARK as an alpha of 40%, which works only if that colour is written as six hex
 * digits.
 */
const { theme } = tenant

/** A web page that shows the app at the size of a phone, for development in a desktop browser. */
export const phonePage = `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>Phone</title>
    <link rel="icon" href="data:," />
    <style>
      body {
        min-height: 100vh;
        margin: 0;
        display: grid;
        place-content: center;
        justify-items: center;
        gap: 20px;
        padding: 24px 0 16px;
        box-sizing: border-box;
        background: linear-gradient(160deg, ${theme.COLOR_PRIMARY_LIGHT}, ${theme.COLOR_BACKGROUND_DARK});
        color: ${theme.COLOR_PARAGRAPH};
        font: 14px/1.5 system-ui, sans-serif;
      }
      iframe {
        width: 390px;
        height: 844px;
        border: 10px solid ${theme.COLOR_HEADLINE};
        border-radius: 54px;
        background: #fff;
        box-shadow: 0 30px 60px -20px ${theme.COLOR_PRIMARY_DARK}66;
      }
      p {
        margin: 0;
      }
      a {
        color: ${theme.COLOR_PRIMARY_LINK};
      }
    </style>
  </head>
  <body>
    <iframe name="phone" src="/" title="The client" allow="camera; clipboard-write; microphone"></iframe>
    <p>
      <a href="/" target="phone">The app</a> ·
      <a href="/app/unplaced/" target="phone">Views that no screen shows</a> ·
      <a href="/">Full window</a>
    </p>
  </body>
</html>
`
