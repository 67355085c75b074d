import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {closeRoute, openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {useFlow} from '@/session/useFlow'
import {tagCourierButton} from '../../courierEvents'
import {useShippingView} from '../../shippingEvents'
import {shipmentDraft} from '../ShipmentDraft'
import {ContactFields} from './ContactFields'
import {FormInfoNote, ShipmentStep} from './ShipmentStep'

export const SenderFormScreen = observer(function SenderFormScreen() {
  useShippingView(279, 'formEmisor', 'Formulario emisor')
  const {sender, isSenderValid, editSender, resetSenderFromProfile} = useFlow(shipmentDraft)
  const [own] = useState(sender)
  const goBack = () => {
    resetSenderFromProfile()
    closeRoute()
  }
  const goOn = () => {
    tagCourierButton('nimExpEnv_boton_contFromEmisor', {isShipping: true})
    AmplitudService.logEvent('confirmaDatosRemitenteNimbo')
    openRoute('/nimbo/envio/destino')
  }
  return (
    <ShipmentStep
      step={1}
      title="Datos de quién envía"
      question="¿Quién envía?"
      onBack={goBack}
      onContinue={isSenderValid ? goOn : undefined}
    >
      <ContactFields contact={sender} onChange={editSender} own={own} />
      <FormInfoNote text="Usaremos este número para contactarte en caso de tener problemas con la entrega o devolución." />
    </ShipmentStep>
  )
})
