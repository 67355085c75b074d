import {observer} from 'mobx-react-lite'
import {openRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {plainText} from '@/values/inputChecks'
import {wholePhone} from '@/values/phones'
import {useFlow} from '@/session/useFlow'
import {tagCourierButton} from '../../courierEvents'
import {validateContactEmail, validateContactName, validateContactPhone} from '../contactRules'
import {useShippingView} from '../../shippingEvents'
import {shipmentDraft} from '../ShipmentDraft'
import {CourierFormField} from './CourierFormField'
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
      <CourierFormField
        label="Nombre y apellido"
        value={receiver.name}
        onChange={name => editReceiver({name})}
        rule={validateContactName}
        allowed={plainText}
        capitalize="words"
        autoComplete="off"
      />
      <CourierFormField
        label="Correo"
        value={receiver.email}
        onChange={email => editReceiver({email: email.toLowerCase()})}
        rule={validateContactEmail}
        allowed={plainText}
        keyboard="email"
        capitalize="none"
        autoComplete="off"
      />
      <CourierFormField
        label="Teléfono"
        value={receiver.phone}
        onChange={phone => editReceiver({phone: wholePhone(phone) || phone.replace('+', '')})}
        rule={validateContactPhone}
        allowed={/[+\d]/}
        maxLength={12}
        keyboard="numeric"
        prefix="+"
        autoComplete="off"
      />
      <FormInfoNote text="Usaremos este número de contacto en caso de tener problemas con la entrega" />
    </ShipmentStep>
  )
})
