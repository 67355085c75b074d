/*
 * Tells the user that a RUT search found nothing to pay, and offers three ways on: the start of
 * the search, another RUT, or the categories. The RUT it prints comes from the route's params, not
 * from the shared account search, so emptying that search doesn't alter the sentence while the
 * page is closing.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute, openRoute, returnToRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBlue, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {InfoNotice} from '../parts'
import {accountSearch} from './AccountSearch'

type Props = {route: {params: {rut: string}}}

export function RutNoResultsScreen({route: {params}}: Props) {
  // The text of the RUT field lives in the shared account search rather than in the page beneath,
  // so setting it to '' here is enough for that page to show a blank field.
  const searchAnother = () => {
    closeRoute()
    accountSearch().typeRut('rut', '')
  }
  const text = bodyTextStyle14(kitGreyText)
  return (
    <Screen
      bottom={
        <View style={styles.bottom}>
          <OrvelButton label="Ir a inicio" style={OrvelButtonStyle.outlined} wide onPressed={startOver} />
          <OrvelButton label="Buscar por categoría" wide onPressed={() => openRoute('/cuentas/categorias')} />
        </View>
      }
      contentStyle={styles.page}
    >
      <Picture name="new-rut-landscape.svg" width={180} height={144} />
      <Heading size={24} style={styles.centred}>
        No encontramos cuentas disponibles para pagar
      </Heading>
      <Tap onPress={searchAnother} reach={4}>
        <Text style={[text, styles.centred]}>
          {`Asociadas al RUT ${params.rut}. Puedes\n`}
          <Text style={mediumTextStyle(kitBlue)}>buscar con otro RUT</Text> o por categorías
        </Text>
      </Tap>
      <InfoNotice text="Si no encuentras una cuenta asociada al RUT, puedes buscarla por su categoría" />
    </Screen>
  )
}

/**
 * Forgets the RUT search before returning to '/cuentas/buscar', whereas searchAnother goes back by
 * one page and blanks the field.
 */
function startOver() {
  accountSearch().forget('rut')
  returnToRoute('/cuentas/buscar')
}

const styles = StyleSheet.create({
  page: {alignItems: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  bottom: {rowGap: 12},
})
