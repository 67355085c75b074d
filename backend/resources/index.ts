import {HttpError, Reply} from '../server/answers'
import type {Call, Feature} from '../server/feature'
import {drawPicture} from './drawPicture'
import {termsPages} from './termsPages'

/** Pictures and pages that live outside the app. */
export default {
  open: {
    'GET resources pictures/:name': sendPicture,
    'GET resources terminos/:name': sendTerms,
  },
} satisfies Feature

function sendPicture({params}: Call) {
  const picture = drawPicture(withoutEnding(params.name))
  if (!picture) throw new HttpError(404)
  return new Reply('image/svg+xml', picture)
}

function sendTerms({params}: Call) {
  const page = termsPages[withoutEnding(params.name)]
  if (!page) throw new HttpError(404)
  return new Reply('text/html; charset=utf-8', page)
}

const withoutEnding = (name = '') => name.replace(/\.\w+$/, '')
