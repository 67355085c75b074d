import {StyleSheet, View} from 'react-native'
import {kitDisabledFill, kitStepBlue} from '../palette'

type OrvelStepProgressProps = {
  current: number
  total: number
  /** Thicker bars with smaller gaps. */
  isBold?: boolean
}

/** Shows how many steps of a form are done. */
export function OrvelStepProgress({current, total, isBold}: OrvelStepProgressProps) {
  return (
    <View
      role="progressbar"
      aria-label={`Paso ${current} de ${total}`}
      aria-valuemin={0}
      aria-valuemax={total}
      aria-valuenow={current}
      style={[styles.row, isBold && {columnGap: 4}]}
    >
      {Array.from({length: total}, (_, index) => (
        <View
          key={index}
          style={[
            styles.step,
            {backgroundColor: index < current ? kitStepBlue : kitDisabledFill},
            isBold && {height: 4},
          ]}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 10},
  step: {flex: 1, height: 2, borderRadius: 16},
})
