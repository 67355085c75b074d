/*
 * Draws `count` round dots in a row, each `size` wide with half of that as its corner radius; a
 * count of 0 leaves the row empty.
 */
import {StyleSheet, View} from 'react-native'

/** Dots in the place of hidden digits. */
export const Dots = ({count, color, size = 6}: {count: number; color: string; size?: number}) => (
  <View style={styles.dots}>
    {Array.from({length: count}, (_, index) => (
      <View key={index} style={{width: size, height: size, borderRadius: size / 2, backgroundColor: color}} />
    ))}
  </View>
)

const styles = StyleSheet.create({dots: {flexDirection: 'row', columnGap: 2}})
