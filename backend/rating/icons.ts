import {readFileSync} from 'node:fs'
import {createRequire} from 'node:module'
import {HttpError, Reply} from '../server/answers'
import type {Call} from '../server/feature'

/** Sends an icon of the open icon set. The app colours its lines. */
export function sendIcon({params: {name = ''}}: Call) {
  if (!/^[\w-]+\.svg$/.test(name)) throw new HttpError(404)
  try {
    const file = createRequire(import.meta.url).resolve(`lucide-static/icons/${name}`)
    return new Reply('image/svg+xml; charset=utf-8', readFileSync(file, 'utf8'))
  } catch {
    throw new HttpError(404)
  }
}
