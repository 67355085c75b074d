import {StyleSheet, View} from 'react-native'
import {kitDisabledFill, kitStepBlue} from '../palette'

/** How many steps of a form are done. */
export function OrvelStepProgress({current, total}: {current: number; total: number}) {
  return (
    <View
      role="progressbar"
      aria-label={`Paso ${current} de ${total}`}
      aria-valuemin={0}
      aria-valuemax={total}
      aria-valuenow={current}
      style={styles.row}
    >
      {Array.from({length: total}, (_, index) => (
        <View key={index} style={[styles.step, {backgroundColor: index < current ? kitStepBlue : kitDisabledFill}]} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 10},
  step: {flex: 1, height: 2, borderRadius: 16},
})
