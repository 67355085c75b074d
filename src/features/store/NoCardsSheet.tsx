import {ask} from '../../design/questions'
import {firebaseGenericTag} from '../../platform/analytics'
import {reloadPaymentMethods} from '../payments'
import {AdviceSheet} from './AdviceSheet'

/** Stops somebody who has no way to pay. */
export function showNoCards(): void {
  ask(answer => <NoCardsSheet onClose={answer} />, 'sheet')
}

/** The same at the store's door. */
export function showNoCardsAtDoor(): void {
  logSheet('modal_informacion_ver', 'salir')
  showNoCards()
}

const logSheet = (event: 'modal_informacion_ver' | 'modal_informacion_clic', button: 'salir' | 'agregarTarjeta') =>
  firebaseGenericTag(event, {
    funnel_nombre: 'tieEcoTx',
    flujo_origen: 'ESCANER',
    componenteUi_nombre: 'tieEcoTx_modal_sinMedioDePago',
    boton_cta: button,
  })

function NoCardsSheet({onClose}: {onClose: () => void}) {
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
      onPress={() => {
        logSheet('modal_informacion_clic', 'agregarTarjeta')
        reloadPaymentMethods()
      }}
    />
  )
}
