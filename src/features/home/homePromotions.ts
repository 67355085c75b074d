import {userDataState} from '@/session/appState'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {Promotion} from '@/session/userData'
import {withoutRepetitions} from '@/values/repetitions'

/** Returns the promotions that the remote configuration lists, in its order. If it lists none of them, returns all. */
export function orderHomePromotions(
  promotions: Promotion[] = userDataState.current.promociones,
  order: unknown[] = appRemoteSettings.promotionOrder,
): Promotion[] {
  const ordered = order.flatMap(code => promotions.filter(({codigoPromocion}) => codigoPromocion === code))
  return withoutRepetitions(ordered.length ? ordered : promotions, ({IdPromocion}) => IdPromocion)
}

export const isPromotionForHome = ({MostrarEnHome}: Promotion) => MostrarEnHome === '1'
