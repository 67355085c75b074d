import {list, or, text} from '@/values/records'
import {courierBanners} from '../courier/banners'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {entryOf} from '../server/tables'

/** Configurations of the features, by the name with which the app requests them when a feature opens. */
const configurations: Record<string, unknown> = {
  brio_alianzas: ['latam', 'cencosud', 'sky'],
}

/** Banners on the pages of a feature, by the section that the app sends. */
const banners: Record<string, unknown> = {
  nimboexpress: courierBanners,
}

export default {
  user: {'POST securityTep configuracion': tell},
} satisfies Feature

function tell({read}: UserCall) {
  const {configuraciones: wanted, seccion} = read({configuraciones: list(text), seccion: or(text, '')})
  return accepted({
    ...Object.fromEntries(wanted.map(name => [name, entryOf(configurations, name)])),
    ...(wanted.includes('personas_banners') && {banners: entryOf(banners, seccion) ?? []}),
  })
}
