import {StyleSheet, View} from 'react-native'

/** Stand for digits that nobody shall see. */
export const Dots = ({count, color, size = 6}: {count: number; color: string; size?: number}) => (
  <View style={styles.dots}>
    {Array.from({length: count}, (_, index) => (
      <View key={index} style={{width: size, height: size, borderRadius: size / 2, backgroundColor: color}} />
    ))}
  </View>
)

const styles = StyleSheet.create({dots: {flexDirection: 'row', columnGap: 2}})
