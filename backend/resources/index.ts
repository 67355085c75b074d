/*
 * Serves the terms by name, with 404 for an unknown one, and a sample page for whatever site path
 * is asked for.
 */
import {HttpError, Reply} from '../server/answers'
import type {Call, Feature} from '../server/feature'
import {entryOf} from '../server/tables'
import {sitePage, termsPages} from './termsPages'

/** Web pages to which the app links. */
export default {
  open: {
    'GET resources terminos/:name': sendTerms,
    'GET resources sitio/*': ({params}) => new Reply('text/html; charset=utf-8', sitePage(params['*'] ?? '')),
  },
} satisfies Feature

function sendTerms({params}: Call) {
  const page = entryOf(termsPages, withoutEnding(params.name))
  if (!page) throw new HttpError(404)
  return new Reply('text/html; charset=utf-8', page)
}

/**
 * Removes just the last ending: privacidad.html becomes privacidad. A missing name becomes an
 * empty text.
 */
const withoutEnding = (name = '') => name.replace(/\.\w+$/, '')
