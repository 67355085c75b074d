import {readFile, stat} from 'node:fs/promises'
import {extname, join, normalize} from 'node:path'
import {promisify} from 'node:util'
import {brotliCompress, constants, gzip} from 'node:zlib'
import type {FastifyReply, FastifyRequest} from 'fastify'

/**
 * Keeps other pages from showing the app in a frame, where they could steal taps, and from controlling a tab in which
 * they have opened it. The policy for scripts is part of the page, because it changes with each build.
 */
export const ownPage = {
  'Content-Security-Policy': "frame-ancestors 'none'",
  'Cross-Origin-Opener-Policy': 'same-origin',
}

const types: Record<string, string> = {
  '.css': 'text/css; charset=utf-8',
  '.html': 'text/html; charset=utf-8',
  '.ico': 'image/x-icon',
  '.jpg': 'image/jpeg',
  '.js': 'text/javascript; charset=utf-8',
  '.json': 'application/json; charset=utf-8',
  '.map': 'application/json; charset=utf-8',
  '.mp4': 'video/mp4',
  '.png': 'image/png',
  '.svg': 'image/svg+xml; charset=utf-8',
  '.ttf': 'font/ttf',
  '.txt': 'text/plain; charset=utf-8',
  '.wasm': 'application/wasm',
  '.webmanifest': 'application/manifest+json',
  '.woff2': 'font/woff2',
}
const incompressible = ['.jpg', '.mp4', '.png', '.woff2']

const compress = {
  br: (content: Buffer) => promisify(brotliCompress)(content, {params: {[constants.BROTLI_PARAM_QUALITY]: 9}}),
  gzip: (content: Buffer) => promisify(gzip)(content, {level: 9}),
}
type Encoding = keyof typeof compress

/** A file in the cache, as it is on disk and in each compressed form that was requested. */
interface StoredFile {
  changedAt: number
  forms: Map<Encoding | 'identity', Promise<Buffer>>
}

/** Serves the production build. Paths without a file extension return index.html: the app then opens their page. */
export function serveWeb(root: string) {
  const files = new Map<string, StoredFile>()

  async function findFile(path: string): Promise<StoredFile | undefined> {
    const facts = await stat(path).catch(() => undefined)
    if (!facts?.isFile()) return undefined
    const known = files.get(path)
    if (known?.changedAt === facts.mtimeMs) return known
    const file: StoredFile = {changedAt: facts.mtimeMs, forms: new Map([['identity', readFile(path)]])}
    files.set(path, file)
    return file
  }

  return async function serveFile(request: FastifyRequest, reply: FastifyReply) {
    const asked = readPath(request.url)
    if (asked === undefined) return reply.code(400).type('text/plain').send('Bad request')
    const name = normalize(asked).replace(/\/$/, '')
    const shown = extname(name) ? name : '/index.html'
    const file = await findFile(join(root, shown))
    if (!file) return reply.code(404).type('text/plain').send('Not found')

    const encoding = encodingFor(request, extname(shown))
    if (encoding && !file.forms.has(encoding))
      file.forms.set(encoding, file.forms.get('identity')!.then(compress[encoding]))
    const etag = `"${file.changedAt}-${encoding ?? 'identity'}"`
    reply.headers({
      ...(extname(shown) === '.html' && ownPage),
      'Cache-Control': cachingOf(shown),
      ETag: etag,
      Vary: 'Accept-Encoding',
    })
    if (request.headers['if-none-match'] === etag) return reply.code(304).send()
    if (encoding) reply.header('Content-Encoding', encoding)
    return reply
      .type(types[extname(shown)] ?? 'application/octet-stream')
      .send(await file.forms.get(encoding ?? 'identity'))
  }
}

/** Returns `undefined` for an invalid address. */
function readPath(address: string): string | undefined {
  try {
    return decodeURIComponent(new URL(address, 'http://localhost').pathname)
  } catch {
    return undefined
  }
}

function encodingFor(request: FastifyRequest, ending: string): Encoding | undefined {
  if (incompressible.includes(ending)) return undefined
  const accepted = String(request.headers['accept-encoding'] ?? '')
  return (['br', 'gzip'] as const).find(encoding => accepted.includes(encoding))
}

/** Files with a hash in their name never change. */
const cachingOf = (name: string) =>
  /[.-][0-9a-f]{12,}\./.test(name) ? 'public, max-age=31536000, immutable' : 'no-cache'
