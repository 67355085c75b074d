import type {StoreCoupon, StorePromotion} from '../storeApi'

/** A coupon or a promotion of the open store. One product of each group is needed. */
export type StoreCampaign = StoreCoupon | StorePromotion

/** Coupons and promotions have the same texts under different keys. */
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
