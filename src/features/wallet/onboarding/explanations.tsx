/*
 * Explains in a bottom sheet why the shorter registration asks for certain data. The two exported
 * functions supply a title and points, and `explain` lays them out as a bulleted list and opens
 * the sheet through `ask`.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlack, kitBlue, kitNavyText, withOpacity} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle16, subtitleTextStyle} from '@/design/text'
import {whyWeAsk} from '../showWalletInfo'

export const explainDataNeed = () =>
  explain(
    whyWeAsk,
    'La Comisión para el Mercado Financiero  y la Unidad de Análisis Financiero solicita por normativa estos datos.',
    'Para establecer parámetros de seguridad y así proteger tu cuenta.',
  )

/**
 * The text speaks of the "Solo pago impuestos en Chile" switch in PersonalDataScreen, which opens
 * this sheet when it is turned on. Its wording has to follow the meaning of that switch.
 */
export const explainTaxes = () =>
  explain(
    '¿Pagas impuesto solo en Chile?',
    'Si pagas impuesto solo en Chile deja el casillero marcado (con el check).',
    'Si pagas impuestos fuera de Chile deja el casillero en blanco.',
  )

/**
 * Each point doubles as its React key, so the points of one call must differ from each other. The
 * returned promise is the `answered` of `ask`, and the sheet ends through the `close` it is given.
 */
const explain = (title: string, ...points: string[]): Promise<void> =>
  ask(
    close => (
      <Sheet onClose={close} hasHandle style={styles.sheet}>
        <SheetHeader title={title} />
        <Text style={subtitleTextStyle({color: kitNavyText})}>Te lo explicamos muy simple:</Text>
        {points.map(point => (
          <View key={point} style={styles.point}>
            <View style={styles.bullet} />
            <Text style={[bodyTextStyle16(withOpacity(kitBlack, 0.7)), styles.stretch]}>{point}</Text>
          </View>
        ))}
      </Sheet>
    ),
    'sheet',
  ).answered

const styles = StyleSheet.create({
  sheet: {rowGap: 16, padding: 24, paddingBottom: 40},
  point: {flexDirection: 'row', columnGap: 12},
  bullet: {width: 8, height: 8, marginTop: 7, borderRadius: 4, backgroundColor: kitBlue},
  stretch: {flex: 1},
})
