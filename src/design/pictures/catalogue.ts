/*
 * Merges the pictures of all areas into one table and turns its entries into drawings on request.
 * A key goes through isListed to its entry or to a guess, then through draw, and the result stays
 * in a map for later calls.
 */
import {pictures as account} from './account'
import {pictures as bills} from './bills'
import {pictures as cards} from './cards'
import {pictures as common} from './common'
import {pictures as courier} from './courier'
import {pictures as energy} from './energy'
import {pictures as ev} from './ev'
import {pictures as fuel} from './fuel'
import {pictures as home} from './home'
import {pictures as loyalty} from './loyalty'
import {pictures as parking} from './parking'
import {pictures as payments} from './payments'
import {pictures as remittances} from './remittances'
import {pictures as stations} from './stations'
import {pictures as store} from './store'
import {pictures as transitCard} from './transitCard'
import {pictures as wallet} from './wallet'
import {draw, type Entry} from './draw'
import type {Drawing} from './drawing'
import {guess} from './guess'

/**
 * The order counts when two areas use the same key: the later one wins in the catalogue.
 */
export const areas = {
  account,
  bills,
  cards,
  common,
  courier,
  energy,
  ev,
  fuel,
  home,
  loyalty,
  parking,
  payments,
  remittances,
  stations,
  store,
  transitCard,
  wallet,
}

/** All pictures except those of the first screens, by file name without extension. */
export const catalogue: Record<string, Entry> = Object.assign({}, ...Object.values(areas))

const drawings = new Map<string, Drawing>()

/**
 * Callers with the same key share one drawing, so they must not change it.
 */
export function findPicture(key: string): Drawing {
  let drawing = drawings.get(key)
  if (!drawing) drawings.set(key, (drawing = draw(isListed(key) ? catalogue[key]! : guess(key))))
  return drawing
}

/**
 * Looks at own keys, so that a name such as constructor doesn't count as a picture.
 */
export const isListed = (key: string) => Object.hasOwn(catalogue, key)
