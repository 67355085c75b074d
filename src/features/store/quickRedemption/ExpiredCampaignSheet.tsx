/*
 * Explains why a linked campaign can't be used, with one button for a coupon and two for a
 * promotion. Each button closes the sheet and reports which one it was; closing the sheet in
 * another way calls onClose alone and reports nothing here.
 */
import {openRoute} from '@/design/navigation'
import {firebaseGenericTag} from '@/platform/analytics'
import type {RedeemType} from '@/values/enumerations'
import {AdviceSheet} from '../AdviceSheet'

export const expiredCampaign = (id: string) => ({
  funnel_nombre: 'tieTxCan',
  componenteUi_nombre: 'tieTxCan_modalCampanaExpirada',
  campana_id: id,
})

/**
 * A used coupon and an expired one get different texts. For a promotion isUsed has no effect.
 */
type ExpiredCampaignSheetProps = {kind: RedeemType; id: string; isUsed: boolean; onClose: () => void}

/** Shown for links to a coupon or a promotion that the user does not have, or can't use any more. */
export function ExpiredCampaignSheet({kind, id, isUsed, onClose}: ExpiredCampaignSheetProps) {
  // The number follows the place and not the meaning: boton1 accepts for a coupon, but goes home
  // for a promotion.
  const leave = (button: 'boton1' | 'boton2') => {
    onClose()
    firebaseGenericTag('modal_informacion_clic', {...expiredCampaign(id), boton_cta: button})
  }
  if (kind === 'coupon') {
    return (
      <AdviceSheet
        onClose={onClose}
        title={isUsed ? 'Ya usaste este cupón' : 'Tu cupón ha expirado'}
        text={`El cupón ya no se encuentra\ndisponible${isUsed ? '' : ' por fecha de vencimiento'}`}
        label="Aceptar"
        onPress={() => leave('boton1')}
      />
    )
  }
  return (
    <AdviceSheet
      onClose={onClose}
      title="Esta promoción ha expirado"
      text={'La promoción no se encuentra\ndisponible en estos momentos'}
      leaveLabel="Ir al inicio"
      onLeave={() => leave('boton1')}
      label="Ver promociones disponibles"
      onPress={() => {
        // Closes the sheet before the list of promotions opens.
        leave('boton2')
        openRoute('/promotions')
      }}
    />
  )
}
