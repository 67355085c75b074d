import {userDataState} from '@/session/appState'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {Promotion} from '@/session/userData'

/** Returns the promotions that the remote configuration lists, in its order. If it lists none of them, returns all. */
export function orderHomePromotions(
  promotions: Promotion[] = userDataState.current.promociones,
  order: unknown[] = appRemoteSettings.promotionOrder,
): Promotion[] {
  const ordered = [...new Set(order)].flatMap(code =>
    promotions.filter(({codigoPromocion}) => codigoPromocion === code),
  )
  return ordered.length ? ordered : promotions
}

export const isPromotionForHome = ({MostrarEnHome}: Promotion) => MostrarEnHome === '1'
