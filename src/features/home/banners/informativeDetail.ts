import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {paths} from '@/network/endpoints'
import {askPath, resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {readPromotions, type Promotion} from '@/session/userData'
import {openBannerById} from './openBanner'

/** A push or a campaign leads to what it speaks of; where that is gone, nothing opens and nothing is said. */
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

/** None when they can't be had. */
async function fetchLoyaltyPromotions(): Promise<Promotion[]> {
  const body = {tipoInformacion: ['promociones']}
  return resultOf(await askPath(paths.loyaltyQuery, body, readPromotions))?.promociones ?? []
}
