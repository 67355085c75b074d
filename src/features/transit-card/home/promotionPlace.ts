import type {PromoShowing} from '@/values/enumerations'
import type {ZezPromotion} from '../zezRecords'

const day = 24 * 3600

type Showing = {place: PromoShowing; /** Name in analytics. */ appearance: string}

/**
 * Returns where a promotion is shown, if anywhere. One for the first top-up appears where its amount is chosen, each time;
 * all others only if they are due.
 */
export function promotionPlace(
  promotion: ZezPromotion | undefined,
  {hasTopUps, isPromotionDue}: {hasTopUps: boolean; isPromotionDue: boolean},
  now = Date.now() / 1000,
): Showing | undefined {
  if (!promotion?.promocionActiva) return undefined
  const {fechaInicioPromocion: start, fechaFinalPromocion: end, tipoRecargaPromocion: kind} = promotion
  // Promotions are not shown on their first and last day.
  if (now - start < day || end - now < day) return undefined
  if (promotion.primeraRecarga) {
    if (hasTopUps) return undefined
    if (kind.includes('ra')) return {place: 'inChargeSpot', appearance: 'SPOT'}
    if (kind.includes('alt')) return {place: 'inChargeAlt', appearance: 'ALT'}
    return {place: 'inChargeBooth', appearance: 'AMBOS'}
  }
  if (!isPromotionDue) return undefined
  return hasTopUps ? {place: 'inHome', appearance: 'HOME'} : {place: 'inChargeBooth', appearance: 'AMBOS'}
}
