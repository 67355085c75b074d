import {log} from '../../platform/log'
import {draw, type Entry} from './draw'
import type {Drawing} from './drawing'
import {guess} from './guess'
import {listed} from './listed'

type Group = {pictures: Record<string, Entry>}

/** The drawings of each area of the app, fetched when the first of them is asked for. */
const groups: Record<string, () => Promise<Group>> = {
  common: () => import('./common'),
  account: () => import('./account'),
  home: () => import('./home'),
  stations: () => import('./stations'),
  payments: () => import('./payments'),
  wallet: () => import('./wallet'),
  cards: () => import('./cards'),
  fuel: () => import('./fuel'),
  store: () => import('./store'),
  loyalty: () => import('./loyalty'),
  ev: () => import('./ev'),
  bills: () => import('./bills'),
  remittances: () => import('./remittances'),
  transitCard: () => import('./transitCard'),
  parking: () => import('./parking'),
  courier: () => import('./courier'),
  energy: () => import('./energy'),
}

const entries = new Map<string, Entry>()
const drawings = new Map<string, Drawing>()

/** The drawing of a picture whose group is here already. */
export function findPicture(key: string): Drawing | undefined {
  const known = drawings.get(key)
  if (known) return known
  const entry = entries.get(key)
  if (!entry) return undefined
  const drawing = draw(entry)
  drawings.set(key, drawing)
  return drawing
}

export async function fetchGroupOf(key: string) {
  const name = Object.keys(listed).find(group => ` ${listed[group]} `.includes(` ${key} `))
  const load = name === undefined ? undefined : groups[name]
  if (load) {
    const {pictures} = await load()
    for (const [picture, entry] of Object.entries(pictures)) entries.set(picture, entry)
  }
  if (entries.has(key)) return
  log.debug('[Picture] Nobody has drawn', key)
  entries.set(key, guess(key))
}
