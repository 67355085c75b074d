// What the build adds to index.html: the scripts that the first screen needs, and a policy that lets no others run.
import {createHash} from 'node:crypto'

/** Encrypted in the browser's storage as long as a user's home can be shown without asking for a phone number. */
const storedRecord = 'secure/kLastUserRecord'

/** The chunks that a start asks for once the app runs. */
const firstScreens = {signIn: ['signIn'], home: ['home']}

/** The scripts that the browser loads until the phone number can be typed, or until home is shown to a returning user. */
export function scriptsUntil(screen, chunks) {
  const files = new Set()
  const add = file => {
    const chunk = chunks.find(({fileName}) => fileName === file)
    if (!chunk || files.has(file)) return
    files.add(file)
    chunk.imports.forEach(add)
  }
  for (const chunk of chunks) if (chunk.isEntry || firstScreens[screen].includes(chunk.name)) add(chunk.fileName)
  return [...files]
}

/** A plugin for Vite. */
export const finishPage = {
  name: 'finish-page',
  apply: 'build',
  generateBundle: {
    // The page holds its import map by then.
    order: 'post',
    handler(_options, bundle) {
      const page = bundle['index.html']
      const html = page.source.replace('</head>', () => `<script>${preloader(Object.values(bundle))}</script></head>`)
      page.source = html.replace('<meta charset="utf-8" />', tag => `${tag}\n    ${policy(html)}`)
    },
  },
}

/** The browser fetches what the app is about to ask for while it still reads the app itself. */
function preloader(files) {
  const chunks = files.filter(({type}) => type === 'chunk')
  const named = files.filter(({isEntry}) => isEntry).flatMap(({fileName, imports}) => [fileName, ...imports])
  const [signIn, home] = ['signIn', 'home'].map(screen =>
    scriptsUntil(screen, chunks).flatMap(file => (named.includes(file) ? [] : [`/${file}`])),
  )
  return `{
  let isUserKnown = false
  try {
    isUserKnown = '${storedRecord}' in localStorage
  } catch {}
  for (const href of isUserKnown ? ${JSON.stringify(home)} : ${JSON.stringify(signIn)})
    document.head.append(Object.assign(document.createElement('link'), {rel: 'modulepreload', href}))
}`
}

/** Only the app's own files and the scripts inside the page run. It stands in the page, so that the two always fit. */
function policy(html) {
  const inside = [...html.matchAll(/<script(?![^>]* src=)[^>]*>([^]*?)<\/script>/g)]
  const hashes = inside.map(([, text]) => `'sha256-${createHash('sha256').update(text).digest('base64')}'`)
  const rules = `script-src 'self' 'wasm-unsafe-eval' ${hashes.join(' ')}; object-src 'none'; base-uri 'none'`
  return `<meta http-equiv="Content-Security-Policy" content="${rules}" />`
}
