/*
 * Connects the picture routes to two handlers that answer with SVG: one draws a poster from a
 * campaign's code and texts, the other a picture from the path alone.
 */
import {Reply} from '../server/answers'
import type {Call, Feature} from '../server/feature'
import {drawPoster, isPosterFormat} from './drawPoster'
import {drawResource} from './drawResource'

/** Replaces the file storage from which the app loads its pictures. Every path returns one. */
export default {
  open: {
    'GET resources campaigns/:format/:code': sendPoster,
    'GET resources *': sendPicture,
    'GET templates *': sendPicture,
    'GET storeResources *': sendPicture,
    'GET securityRoot recursos/*': sendPicture,
    'GET ev imagenes/*': sendPicture,
  },
} satisfies Feature

function sendPicture({params}: Call) {
  return new Reply('image/svg+xml; charset=utf-8', drawResource(params['*'] ?? ''))
}

function sendPoster({params: {format, code = ''}, query: {title = '', text = ''}}: Call) {
  // Turns "gift-card.svg" into "gift_card", because the patterns for objects expect underscores
  // between words and no file ending.
  const key = code.replace(/\.\w+$/, '').replaceAll('-', '_')
  return new Reply(
    'image/svg+xml; charset=utf-8',
    drawPoster(isPosterFormat(format) ? format : 'wide', key, title, text),
  )
}
