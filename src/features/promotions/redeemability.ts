import {appRemoteSettings} from '@/session/remoteSettings'
import type {Promotion} from '@/session/userData'
import {isForTill} from '@/features/store'

/** Returns whether the app can start a purchase at a till with this promotion. */
export const isPromotionQuickRedeemable = (promotion: Promotion) =>
  appRemoteSettings.promotionCallToAction &&
  isForTill('promotion', promotion.CodigoTipoPromocion) &&
  promotion.codigoEmpresa_validacion.includes('TINDRA') &&
  promotion.codigoCliente_validacion.includes('DRAVIPERSONAS')
