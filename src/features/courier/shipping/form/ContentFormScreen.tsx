import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {InlineLink} from '@/design/controls/InlineLink'
import {kitGreyText} from '@/design/palette'
import {buildTextStyle, mediumTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {useIsKeyboardOpen} from '@/design/fields/useKeyboardHeight'
import {AmplitudService} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {plainText} from '@/values/inputChecks'
import {pastedAmount} from '@/values/thousands'
import {useFlow} from '@/session/useFlow'
import {tagCourierButton} from '../../courierEvents'
import {courierPages} from '../../courierPages'
import {openCheckout} from '../checkout/openCheckout'
import {validateContentDescription, validateContentValue} from '../contactRules'
import {useShippingView} from '../../shippingEvents'
import {shipmentDraft} from '../ShipmentDraft'
import {CourierFormField} from './CourierFormField'
import {openDangerousGoods} from './DangerousGoodsSheet'
import {ShipmentStep} from './ShipmentStep'

export const ContentFormScreen = observer(function ContentFormScreen() {
  useShippingView(285, 'formCont', 'Formulario contenido de envío')
  const {content, isContentValid, describeContent, setContentValue} = useFlow(shipmentDraft)
  const isTyping = useIsKeyboardOpen()
  const goOn = useBusyGuard(() => {
    const valor_referencia = content.value
    AmplitudService.logEvent('confirmaProductoEnviado', {producto_enviado: content.description, valor_referencia})
    tagCourierButton('nimExpEnv_boton_contFormCont')
    return openCheckout()
  })
  return (
    <ShipmentStep
      step={4}
      title="Descripción del envío"
      question="¿Qué estás enviando?"
      onContinue={isContentValid ? goOn : undefined}
      notice={!isTyping && <TermsAcceptance />}
    >
      <CourierFormField
        label="Descripción del contenido"
        value={content.description}
        onChange={describeContent}
        rule={validateContentDescription}
        allowed={plainText}
        capitalize="sentences"
        autoComplete="off"
      />
      <View style={styles.value}>
        <CourierFormField
          label="Valor del contenido"
          value={content.value}
          onChange={setContentValue}
          rule={validateContentValue}
          maxLength={10}
          keyboard="numeric"
          readPasted={pastedAmount}
          autoComplete="off"
        />
        <Text style={buildTextStyle({color: kitGreyText, size: 10})}>Referencial</Text>
      </View>
      <Consent to="noDangerousGoods" label="Mi envío no contiene mercancías peligrosas">
        {'Mi envío no contiene '}
        <InlineLink text="mercancías peligrosas" onPress={openDangerousGoods} />
      </Consent>
    </ShipmentStep>
  )
})

function openPage(tag: string, event: string, page: string) {
  tagCourierButton(tag)
  AmplitudService.logEvent(event)
  return launchURL(page)
}

const openPrivacyPolicyPage = () =>
  openPage('nimExpEnv_boton_politicaPrivacidad', 'verPoliticaPrivacidadNimbo', courierPages.privacy)
const openShippingTermsPage = () =>
  openPage('nimExpEnv_boton_termyCond', 'verTerminosYCondicionesNimbo', courierPages.terms)

const TermsAcceptance = () => (
  <View style={styles.terms}>
    <Consent to="privacy" label="He leído y acepto la Política de privacidad del servicio de Nimbo Express">
      {'He leído y acepto la '}
      <InlineLink text="Política de privacidad " onPress={openPrivacyPolicyPage} />
      del servicio de Nimbo Express
    </Consent>
    <Consent to="terms" label="He leído y acepto los Términos y condiciones del servicio de Nimbo Express">
      {'He leído y acepto los '}
      <InlineLink text="Términos y condiciones " onPress={openShippingTermsPage} />
      del servicio de Nimbo Express
    </Consent>
  </View>
)

type ConsentProps = {to: 'noDangerousGoods' | 'privacy' | 'terms'; label: string; children: ReactNode}

const Consent = observer(function Consent({to, label, children}: ConsentProps) {
  const {consents, consent} = useFlow(shipmentDraft)
  const toggle = () => {
    // On phones the keyboard would stay open over the other consents.
    Keyboard.dismiss()
    consent(to)
  }
  return (
    <View style={styles.consent}>
      <CheckBox checked={consents[to]} onToggle={toggle} label={label} />
      <Text style={[mediumTextStyle(kitGreyText), styles.text]}>{children}</Text>
    </View>
  )
})

const styles = StyleSheet.create({
  value: {rowGap: 4},
  terms: {rowGap: 10},
  consent: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  text: {flex: 1},
})
