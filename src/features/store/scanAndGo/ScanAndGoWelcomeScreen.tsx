import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {StoreButton} from '../controls/StoreButton'
import {showStoreHome} from '../start/showStoreHome'
import {closeScanAndGoOnboarding} from './welcomePage'

const points = [
  ['onboarding_scan_icon.svg', 'Escanea productos con tu celular y\npaga con el'],
  ['onboarding_item_icon.svg', 'Elige productos del catálogo y retira\nen el mesón de entrega'],
  ['onboarding_timer_icon.svg', 'Ahora tienes el control, maneja tus\ntiempos'],
] as const

/** Explains buying with the scanner, before its first use. */
export function ScanAndGoWelcomeScreen() {
  const goOn = useBusyGuard(() => closeScanAndGoOnboarding(() => showStoreHome({replaces: true})))
  return (
    <Screen
      hasBack={false}
      onBack={goOn}
      action={<CloseControl onPress={goOn} />}
      contentStyle={styles.page}
      bottom={<StoreButton label="Comenzar" onPress={goOn} />}
    >
      <Picture name="onboarding_illustration.svg" height={180} />
      <Heading size={24} style={styles.title}>
        {'En Tindra,\n¡Dile adiós a las filas!'}
      </Heading>
      <View style={styles.points}>
        {points.map(([picture, text]) => (
          <View key={picture} style={styles.point}>
            <Picture name={picture} width={28} height={28} />
            <Text style={[bodyTextStyle16(kitGreyText), styles.grows]}>{text}</Text>
          </View>
        ))}
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 24},
  title: {textAlign: 'center'},
  points: {alignSelf: 'stretch', rowGap: 20},
  point: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  grows: {flex: 1},
})
