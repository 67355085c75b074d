/*
 * Introduces the courier service with a picture, a title and three features, above a button to go
 * on. It stores nothing about having been seen: CourierScreen does that and swaps this page for
 * the home when onContinue is called.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14} from '@/design/text'
import {tagCourierButton} from '../courierEvents'

/**
 * The icon is also the React key of its row, so two features must not share one.
 */
const features = [
  {
    icon: 'map_pin_icon.svg',
    text: 'Envía desde cualquier estación 24/7 y encuentra miles de puntos de retiro',
  },
  {
    icon: 'scanner_icon.svg',
    text: 'Con las bolsas Nimbo olvídate de imprimir las etiquetas de envío, solo escanea el código y ¡listo!',
  },
  {
    icon: 'notification_icon.svg',
    text: 'Sigue envíos nacionales e internacionales y mantente informado de cada paso',
  },
]

export function CourierOnboardingScreen({onContinue}: {onContinue: () => void}) {
  const goOn = () => {
    // Reported before onContinue, which takes this page away.
    tagCourierButton('nimExp_boton_continuarOnboarding')
    onContinue()
  }
  return (
    <Screen bottom={<OrvelButton label="Continuar" wide onPressed={goOn} />} contentStyle={styles.page}>
      <Picture name="nimboexpress_car.svg" height={200} />
      <Heading size={24} style={styles.title}>
        Envía, recibe y sigue desde tu app Orvel
      </Heading>
      {features.map(({icon, text}) => (
        <View key={icon} style={styles.feature}>
          <Picture name={icon} size={28} />
          <Text style={[bodyTextStyle14(kitNavyText), styles.text]}>{text}</Text>
        </View>
      ))}
    </Screen>
  )
}

/**
 * The flex on text makes a long sentence wrap beside its icon instead of running past the edge.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', rowGap: 20},
  title: {textAlign: 'center', marginBottom: 8},
  feature: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  text: {flex: 1},
})
