import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitCardBorder, kitGreyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {formatDateEsCl} from '@/values/dates'
import {MovementRows} from './MovementRow'
import {groupByDay, walletMovements} from './MovementsStore'

export function RefundsInProcessScreen() {
  const [groups] = useState(() => groupByDay(walletMovements().refundsInProcess))
  return (
    <Screen title="Devolución en proceso">
      <View style={styles.card}>
        {groups.map(({day, movements}) => (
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
