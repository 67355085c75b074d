/*
 * Takes a new user through parking's consents in two steps: a page with the terms, then a page
 * with the optional privacy policies. Both pages work on one ParkingConsents, made from the
 * route's params and held by the first screen, so ticks survive going back and forth. The first
 * button has no action until all terms are accepted; the second one sends the registration.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CheckBox} from '@/design/controls/CheckBox'
import {documentLink} from '@/design/controls/documentLink'
import {InlineLink} from '@/design/controls/InlineLink'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {leaveService} from '@/session/home'
import {rendered} from '@/values/records'
import type {Newcomer} from '../parkingApi'
import {ParkingConsents} from './ParkingConsents'

/**
 * Pairs of picture and text. The picture's name is also the row's key, so it must not occur twice.
 */
const features = [
  ['icon_parking_money.svg', 'Paga automáticamente con tus métodos de pago asociados'],
  ['icon_parking_bar_open.svg', 'Registra tu vehículo para utilizar la lectura de patente automática'],
  ['icon_parking_timer_symbol.svg', 'Revisa el tiempo y costo en tiempo real desde la app'],
] as const

export const ParkingOnboardingScreen = observer(function ParkingOnboardingScreen({
  route: {params},
}: {
  route: {params: Newcomer}
}) {
  // The initialiser runs once per mounted screen. A new store on each render would lose the ticks.
  const [consents] = useState(() => new ParkingConsents(params))
  const [isOpen, setIsOpen] = useState(false)
  // hasAllTerms is read here, during the render, so the observer redraws the main checkbox and the
  // button whenever a single term changes. The methods can be taken off the store because it binds
  // them.
  const {documents, hasAllTerms, has, toggle, toggleAllTerms} = consents
  // Registration doesn't start here but from the privacy page's own button. This function only
  // waits to learn how that page was closed.
  const goOn = async () => {
    consents.logTerms()
    // The close button resets all consents; the system's back keeps them.
    if (await ask<'reset'>(answer => <ParkingPrivacyScreen consents={consents} onClose={answer} />, 'page').answered) {
      // This clears the terms as well as the privacy policies, so the first page's button loses
      // its action again.
      consents.reset()
      // The list of single terms folds up too, which returns the page to its first look.
      setIsOpen(false)
    }
  }
  return (
    <Screen
      onBack={leaveService}
      bottom={<OrvelButton label="Continuar" wide onPressed={hasAllTerms ? goOn : null} />}
      contentStyle={styles.content}
    >
      <View style={styles.head}>
        <Picture name="parking_car_bar_open.svg" width={200} height={150} />
        <Heading size={24} style={styles.centred}>
          ¡Olvídate de las filas y los tickets para pagar!
        </Heading>
      </View>
      {features.map(([icon, text]) => (
        <View key={icon} style={styles.row}>
          <Picture name={icon} width={28} height={28} color={kitBlue} />
          <Text style={[bodyTextStyle16(kitGreyText), styles.fill]}>{text}</Text>
        </View>
      ))}
      <View style={styles.row}>
        <CheckBox checked={hasAllTerms} label="Todos los términos y condiciones" onToggle={toggleAllTerms} />
        <Text style={[bodyTextStyle14(kitNavyText), styles.fill]}>
          He leído y acepto todos los términos y condiciones
        </Text>
        <Tap
          onPress={() => setIsOpen(!isOpen)}
          label={isOpen ? 'Ocultar documentos' : 'Ver documentos'}
          expanded={isOpen}
          reach={10}
        >
          <Picture name={isOpen ? 'chevron_up.svg' : 'chevron_down.svg'} width={24} height={24} color={kitBlue} />
        </Tap>
      </View>
      {isOpen &&
        documents.terms.map((document, index) => (
          <View key={index} style={[styles.row, styles.document]}>
            <CheckBox checked={has(document)} label={document.descripcion} onToggle={() => toggle(document)} />
            <Text style={[bodyTextStyle14(kitGreyText), styles.fill]}>
              He leído y acepto todos los términos y condiciones de{' '}
              <InlineLink text={rendered(document.descripcion) || 'este servicio'} {...documentLink(document.link)} />
            </Text>
          </View>
        ))}
    </Screen>
  )
})

/**
 * The second step. No policy has to be ticked, so the button can call register at once, and
 * unticked policies are left out of the request. As an observer of its own, the page redraws on a
 * tick without new props from the first screen. A policy whose description renders to nothing
 * shows just the link, without a name and colon before it.
 */
const ParkingPrivacyScreen = observer(function ParkingPrivacyScreen({
  consents,
  onClose,
}: {
  consents: ParkingConsents
  onClose: (answer?: 'reset') => void
}) {
  // has and toggle work on the same list as the terms, so this page needs no state of its own.
  const {documents, has, toggle, register} = consents
  return (
    <Screen
      hasCross
      onControl={() => onClose('reset')}
      bottom={<OrvelButton label="Continuar" wide onPressed={register} />}
      contentStyle={styles.content}
    >
      <View style={styles.head}>
        <Picture name="privacy_info.svg" width={180} height={140} />
        <Heading size={24} style={styles.centred}>
          Tu privacidad nos importa
        </Heading>
        <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
          Autorizo a que los siguientes comercios utilicen mis datos con fines comerciales y de marketing acorde a las
          siguientes políticas (Opcional):
        </Text>
      </View>
      {documents.privacy.map((document, index) => (
        <View key={index} style={styles.row}>
          <CheckBox checked={has(document)} label={document.descripcion} onToggle={() => toggle(document)} />
          <Text style={[bodyTextStyle14(kitNavyText), styles.fill]}>
            {!!rendered(document.descripcion) && `${rendered(document.descripcion)}: `}
            <InlineLink text="Políticas de privacidad" {...documentLink(document.link)} />
          </Text>
        </View>
      ))}
    </Screen>
  )
})

/**
 * Both pages share these styles; document indents the single terms under the row that accepts them
 * all.
 */
const styles = StyleSheet.create({
  content: {rowGap: 16},
  head: {alignItems: 'center', rowGap: 16, marginBottom: 8},
  centred: {textAlign: 'center'},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  document: {paddingLeft: 8},
  fill: {flex: 1},
})
