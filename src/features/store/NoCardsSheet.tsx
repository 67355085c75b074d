import {ask} from '@/design/questions'
import {firebaseGenericTag} from '@/platform/analytics'
import {hasNoPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {addMethodOnTheWay} from '@/features/payments'
import {AdviceSheet} from './AdviceSheet'

/** Asks users without a payment method to add one. Returns `true` when there is one, or when that is unknown. */
export async function requireCard({isAtDoor = false} = {}): Promise<boolean> {
  if (!hasNoPaymentMethod()) return true
  if (isAtDoor) logSheet('modal_informacion_ver', 'salir')
  return !!(await ask<boolean>(answer => <NoCardsSheet onClose={answer} />, 'sheet').answered)
}

const logSheet = (event: 'modal_informacion_ver' | 'modal_informacion_clic', button: 'salir' | 'agregarTarjeta') =>
  firebaseGenericTag(event, {
    funnel_nombre: 'tieEcoTx',
    flujo_origen: 'ESCANER',
    componenteUi_nombre: 'tieEcoTx_modal_sinMedioDePago',
    boton_cta: button,
  })

function NoCardsSheet({onClose}: {onClose: (hasCard?: boolean) => void}) {
  return (
    <AdviceSheet
      onClose={onClose}
      picture="tindra_no_payment_method_illustration.svg"
      title="¡No tienes tarjetas!"
      text={'Para continuar, debes agregar una\ntarjeta de débito, crédito o prepago.'}
      leaveLabel="Salir"
      onLeave={() => {
        logSheet('modal_informacion_clic', 'salir')
        onClose()
      }}
      label="Agregar tarjeta"
      onPress={async () => {
        logSheet('modal_informacion_clic', 'agregarTarjeta')
        if (await addMethodOnTheWay()) onClose(true)
      }}
    />
  )
}
