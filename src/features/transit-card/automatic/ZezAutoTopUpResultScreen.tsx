import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {bodyTextStyle16} from '@/design/text'
import {pesos} from '@/values/thousands'
import {returnToZezHome} from '../TransitCardStore'

const rules = [
  'Entre las 00:00 y 03:00 am cargaremos la diferencia entre tu saldo zez! y el monto seleccionado.',
  'Recuerda que el saldo se actualizará cuando pases por una micro o metro.',
]

/** Tells that the nightly top-up was set or ended. */
export function ZezAutoTopUpResultScreen({route}: {route: {params: {pesos?: number}}}) {
  const amount = route.params.pesos
  return (
    <PicturePage
      stays
      picture="zez-alt-landscape.svg"
      title={
        amount ? `¡Listo! Carga automática programada con ${pesos(amount)}` : '¡Listo! Recarga automática \neliminada'
      }
      titleSize={20}
      text={amount ? '' : 'Desde ahora tu tarjeta zez! no volverá a ser cargada automáticamente.'}
      bottom={<OrvelButton label="Ir al inicio" wide onPressed={returnToZezHome} />}
    >
      {!!amount && (
        <View style={styles.list}>
          {rules.map(rule => (
            <View key={rule} style={styles.row}>
              <Text style={bodyTextStyle16(kitGreyText)}>•</Text>
              <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{rule}</Text>
            </View>
          ))}
        </View>
      )}
    </PicturePage>
  )
}

const styles = StyleSheet.create({
  list: {alignSelf: 'stretch', rowGap: 20, marginTop: 20},
  row: {flexDirection: 'row', columnGap: 8},
  text: {flex: 1},
})
