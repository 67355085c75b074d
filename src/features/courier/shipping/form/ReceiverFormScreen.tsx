import {observer} from 'mobx-react-lite'
import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {useFlow} from '@/session/useFlow'
import {tagCourierButton} from '../../courierEvents'
import {useShippingView} from '../../shippingEvents'
import {shipmentDraft} from '../ShipmentDraft'
import {ContactFields} from './ContactFields'
import {FormInfoNote, ShipmentStep} from './ShipmentStep'

export const ReceiverFormScreen = observer(function ReceiverFormScreen() {
  useShippingView(284, 'formReceptor', 'Formulario destinatario receptor')
  const {receiver, isReceiverValid, editReceiver} = useFlow(shipmentDraft)
  const goOn = () => {
    tagCourierButton('nimExpEnv_boton_contFormReceptor')
    AmplitudService.logEvent('confirmaDatosDestinatarioNimbo')
    openRoute('/nimbo/envio/contenido')
  }
  return (
    <ShipmentStep
      step={3}
      title="Datos del destinatario"
      question="¿Quién es el destinatario?"
      onContinue={isReceiverValid ? goOn : undefined}
    >
      <ContactFields contact={receiver} onChange={editReceiver} />
      <FormInfoNote text="Usaremos este número de contacto en caso de tener problemas con la entrega" />
    </ShipmentStep>
  )
})
