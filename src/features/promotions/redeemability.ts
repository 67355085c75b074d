import {appRemoteSettings} from '@/session/remoteSettings'
import type {Promotion} from '@/session/userData'
import {isForTill} from '@/features/store'

/** Whether the app can take somebody to a till with it. */
export const isPromotionQuickRedeemable = (promotion: Promotion) =>
  appRemoteSettings.promotionCallToAction &&
  isForTill('promotion', promotion.CodigoTipoPromocion) &&
  promotion.codigoEmpresa_validacion.includes('TINDRA') &&
  promotion.codigoCliente_validacion.includes('DRAVIPERSONAS')
