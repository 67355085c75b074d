import type {StoreCoupon, StorePromotion} from '../storeApi'

/** What somebody can use in the open store: one product of each of its groups is needed. */
export type StoreCampaign = StoreCoupon | StorePromotion

/** Coupons and promotions say the same with keys of their own. */
export const describeCampaign = (campaign: StoreCampaign) =>
  'cuponId' in campaign
    ? {
        kind: 'coupon' as const,
        id: campaign.cuponId,
        text: campaign.descripcionCupon,
        longText: campaign.descripcionCuponLarga,
        detailTitle: 'Detalle del cupón',
      }
    : {
        kind: 'promotion' as const,
        id: campaign.codigoPromocion,
        text: campaign.descripcionPromocion,
        longText: campaign.descripcionPromocionLarga,
        detailTitle: 'Detalle de promoción',
      }
