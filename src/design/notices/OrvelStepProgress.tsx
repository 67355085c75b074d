import {StyleSheet, View} from 'react-native'
import {kitDisabledFill, kitStepBlue} from '../palette'
import {LiveRegion} from './LiveRegion'

type OrvelStepProgressProps = {
  current: number
  total: number
  /** Thicker bars with smaller gaps. */
  isBold?: boolean
}

/** Shows how many steps of a form are done, and announces each step: their pages often have the same title. */
export function OrvelStepProgress({current, total, isBold}: OrvelStepProgressProps) {
  return (
    <>
      <LiveRegion text={`Paso ${current} de ${total}`} />
      <View role="img" aria-hidden style={[styles.row, isBold && {columnGap: 4}]}>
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
    </>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 10},
  step: {flex: 1, height: 2, borderRadius: 16},
})
