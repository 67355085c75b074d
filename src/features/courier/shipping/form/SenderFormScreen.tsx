import {observer} from 'mobx-react-lite'
import {closeRoute, openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {plainText} from '@/values/inputChecks'
import {useFlow} from '@/session/useFlow'
import {tagCourierButton} from '../../courierEvents'
import {validateContactEmail, validateContactName, validateContactPhone} from '../contactRules'
import {useShippingView} from '../../shippingEvents'
import {shipmentDraft} from '../ShipmentDraft'
import {CourierFormField} from './CourierFormField'
import {FormInfoNote, ShipmentStep} from './ShipmentStep'

export const SenderFormScreen = observer(function SenderFormScreen() {
  useShippingView(279, 'formEmisor', 'Formulario emisor')
  const {sender, isSenderValid, setSenderName, resetSenderFromProfile} = useFlow(shipmentDraft)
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
      <CourierFormField
        label="Nombre y apellido"
        value={sender.name}
        onChange={setSenderName}
        rule={validateContactName}
        allowed={plainText}
        capitalize="words"
        autoComplete="name"
      />
      {/* Both are the account's own. */}
      <CourierFormField label="Correo" value={sender.email} onChange={() => {}} rule={validateContactEmail} disabled />
      <CourierFormField
        label="Teléfono"
        value={sender.phone}
        onChange={() => {}}
        rule={validateContactPhone}
        prefix="+"
        disabled
      />
      <FormInfoNote text="Usaremos este número para contactarte en caso de tener problemas con la entrega o devolución." />
    </ShipmentStep>
  )
})
