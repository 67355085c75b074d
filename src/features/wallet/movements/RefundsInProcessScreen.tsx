import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitCardBorder, kitGreyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {formatDateEsCl} from '@/values/dates'
import type {WalletMovement} from '../walletData'
import {MovementRows} from './MovementRow'
import {groupByDay} from './MovementsStore'

type Params = {route: {params: {refunds: WalletMovement[]}}}

export function RefundsInProcessScreen({route: {params}}: Params) {
  return (
    <Screen title="Devolución en proceso">
      <View style={styles.card}>
        {groupByDay(params.refunds).map(({day, movements}) => (
          <View key={day.toDateString()}>
            <Heading size={12} weight={400} color={kitGreyText} style={styles.day}>
              {formatDateEsCl(day)}
            </Heading>
            <MovementRows movements={movements} />
          </View>
        ))}
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  card: {
    marginTop: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  day: {
    alignSelf: 'center',
    marginVertical: 8,
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: kitSurfaceBlue,
  },
})
