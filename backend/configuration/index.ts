import {list, text} from '../../src/values/records'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'

/** What the app asks for by its name when a feature opens; each feature keeps its own here. */
const configurations: Record<string, unknown> = {
  brio_alianzas: ['latam', 'cencosud', 'sky'],
}

export default {
  user: {'POST securityTep configuracion': tell},
} satisfies Feature

function tell({read}: UserCall) {
  const wanted = read({configuraciones: list(text)}).configuraciones
  return accepted(Object.fromEntries(wanted.map(name => [name, configurations[name]])))
}
