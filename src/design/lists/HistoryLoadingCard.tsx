/*
 * Draws grey bars in the layout of a card, without any text or state, and hides them from screen
 * readers.
 */
import {StyleSheet, View} from 'react-native'
import {kitDisabledFill, kitSurfaceBlue} from '../palette'

/** Placeholder for an entry of a history that is loading. */
export function HistoryLoadingCard() {
  return (
    <View aria-hidden style={styles.card}>
      <View style={styles.texts}>
        <View style={[styles.bar, {marginRight: 30}]} />
        <View style={styles.bar} />
        <View style={[styles.bar, {marginRight: 60}]} />
      </View>
      <View style={styles.amount}>
        <View style={styles.bar} />
      </View>
    </View>
  )
}

/**
 * Three bars of 20 with two gaps of 10 make 80, so with its padding of 20 and 35 the card is 135
 * high.
 */
const styles = StyleSheet.create({
  card: {flexDirection: 'row', columnGap: 20, padding: 20, paddingBottom: 35, backgroundColor: kitSurfaceBlue},
  texts: {flex: 2, rowGap: 10},
  amount: {flex: 1},
  bar: {height: 20, backgroundColor: kitDisabledFill},
})
