import {userDataState} from '@/session/appState'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {Promotion} from '@/session/userData'

/** In the configured order, which also leaves out what it does not name; without a match, all as they came. */
export function orderHomePromotions(
  promotions: Promotion[] = userDataState.current.promociones,
  order: unknown[] = appRemoteSettings.promotionOrder,
): Promotion[] {
  const ordered = order.flatMap(code => promotions.filter(({codigoPromocion}) => codigoPromocion === code))
  return ordered.length ? ordered : promotions
}

export const isPromotionForHome = ({MostrarEnHome}: Promotion) => MostrarEnHome === '1'
