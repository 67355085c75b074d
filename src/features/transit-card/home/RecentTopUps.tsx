import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {ListEnd} from '@/design/lists/ListEnd'
import {kitBannerBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {captionTextStyle12, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {formatDateEsCl} from '@/values/dates'
import {pesosOrDash} from '@/values/thousands'
import {transitCards} from '../TransitCardStore'
import type {ZezTopUp} from '../zezRecords'

export const RecentTopUps = observer(function RecentTopUps() {
  const {topUps, older} = transitCards()
  return (
    <View style={styles.list}>
      {topUps.map(topUp => (
        <TopUpRow key={topUp.transaccionId} topUp={topUp} />
      ))}
      <ListEnd of={older} nothing="No hay más cargas que mostrar" />
    </View>
  )
})

function TopUpRow({topUp: {tipoRecarga, transaccionFechaUtc, montoRecarga}}: {topUp: ZezTopUp}) {
  return (
    <View style={styles.row}>
      <View style={styles.tile}>
        <Picture name="lib/assets/stroke_icon.png" width={20} height={20} />
      </View>
      <View style={styles.texts}>
        <Text style={mediumTextStyle(kitNavyText)}>
          {tipoRecarga === 'RA' || tipoRecarga === undefined ? 'Carga zez!' : 'Carga zez! automática'}
        </Text>
        {transaccionFechaUtc !== undefined && (
          <Text style={captionTextStyle12(kitGreyText)}>{formatDateEsCl(new Date(transaccionFechaUtc * 1000))}</Text>
        )}
      </View>
      <Text style={subtitleTextStyle({color: kitNavyText})}>{pesosOrDash(montoRecarga)}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  list: {paddingHorizontal: 24, rowGap: 20},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  texts: {flex: 1, rowGap: 2},
})
