/*
 * Offers two ways to add a payment method for parking. A tap logs the chosen way and then starts
 * enrolCardAndAdoptForParking, which gets no argument, so both tiles take the same path. The
 * route's isRefused switches picture, heading and text between replacing an unavailable method and
 * adding a first one.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {Tile} from '@/design/Tile'
import {AmplitudService} from '@/platform/analytics'
import {loadParkingHome} from '../start/loadParkingHome'
import {enrolCardAndAdoptForParking} from './parkingPayment'

/**
 * name is the tile's key and the value logged as nombre_cta; it does not affect the enrolment.
 */
const ways = [
  {name: 'Orvel Pay', icon: 'orvel-pay-icon-card.svg', title: 'Orvel Pay', text: 'Obtén beneficios exclusivos'},
  {
    name: 'TBK',
    icon: 'credit-debit-icon.svg',
    title: 'Tarjeta débito, crédito y prepago',
    text: 'Registra un método de pago rápidamente',
  },
]

export function AddPaymentMethodScreen({
  route: {
    params: {isRefused},
  },
}: {
  route: {params: {isRefused: boolean}}
}) {
  const enrol = (name: string) => {
    AmplitudService.logEvent('agregaMetodoPagoParking', {nombre_cta: name})
    return enrolCardAndAdoptForParking()
  }
  // Going back loads parking's home instead of relying on the page below; the wrapper keeps any
  // arguments of onBack out of loadParkingHome.
  return (
    <Screen hasCross onBack={() => loadParkingHome()} contentStyle={styles.content}>
      <Picture name={isRefused ? 'warning_card.svg' : 'add_payment_method.svg'} width={180} height={140} />
      <Heading size={24} style={styles.centred}>
        {isRefused ? 'Ahora agrega un método de pago nuevo' : 'Agrega tu método de pago favorito'}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {isRefused
          ? 'Tú método de pago actual no esta disponible para utilizar este servicio.'
          : 'Para utilizar estacionamiento, debes agregar una método de pago.'}
      </Text>
      <View style={styles.ways}>
        {ways.map(({name, icon, title, text}) => (
          <Tile key={name} picture={icon} title={title} text={text} onPress={() => enrol(name)} />
        ))}
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  ways: {alignSelf: 'stretch', marginTop: 16, rowGap: 8},
})
