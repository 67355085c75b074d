import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {readPromotions, type Promotion} from '@/session/userData'
import {openBannerById} from './openBanner'

/**
 * Opens the banner or promotion to which a push notification or a campaign links. Does nothing if it no longer exists.
 */
export async function openInformativeDetailLink({tipo, id}: {tipo?: string; id?: string}): Promise<void> {
  if (!id) return
  if (tipo === 'banner') await openBannerById(id)
  if (tipo === 'promocion') await openPromotionByCode(id)
}

async function openPromotionByCode(code: string): Promise<void> {
  const find = (promotions: Promotion[]) => promotions.find(({codigoPromocion}) => codigoPromocion === code)
  const promotion =
    find(userDataState.current.promociones) ??
    find((await fetchOnPage(fetchLoyaltyPromotions, 'Promociones'))?.answer ?? [])
  if (promotion) openRoute('/promotion_detail', {promotion})
}

/** Returns an empty list when the request fails. */
async function fetchLoyaltyPromotions(): Promise<Promotion[]> {
  const body = {tipoInformacion: ['promociones']}
  return resultOf(await askPath(paths.loyaltyQuery, body, readPromotions))?.promociones ?? []
}
