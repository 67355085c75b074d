// Adds to index.html in the build: preloading for the scripts of the first screen, and a policy that blocks foreign scripts.
import {createHash} from 'node:crypto'

/** Key of the encrypted record in the browser's storage. While it exists, the app opens with home instead of the sign-in. */
const storedRecord = 'secure/kLastUserRecord'

/** The chunks that the app loads at its start, by the first screen. */
const firstScreens = {signIn: ['signIn'], home: ['home']}

/** Returns the scripts that the browser loads until the sign-in or home can be used. */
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

/** Vite plugin that finishes index.html. */
export const finishPage = {
  name: 'finish-page',
  apply: 'build',
  generateBundle: {
    // Runs after Vite has added the import map.
    order: 'post',
    handler(_options, bundle) {
      const page = bundle['index.html']
      const html = page.source.replace('</head>', () => `<script>${preloader(Object.values(bundle))}</script></head>`)
      page.source = html.replace('<meta charset="utf-8" />', tag => `${tag}\n    ${policy(html)}`)
    },
  },
}

/** Returns a script that preloads the first screen's chunks while the browser still loads the app itself. */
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

/** Returns the policy that allows only the app's own files and the scripts inside the page, by their hashes. */
function policy(html) {
  const inside = [...html.matchAll(/<script(?![^>]* src=)[^>]*>([^]*?)<\/script>/g)]
  const hashes = inside.map(([, text]) => `'sha256-${createHash('sha256').update(text).digest('base64')}'`)
  const rules = `script-src 'self' 'wasm-unsafe-eval' ${hashes.join(' ')}; object-src 'none'; base-uri 'none'`
  return `<meta http-equiv="Content-Security-Policy" content="${rules}" />`
}
