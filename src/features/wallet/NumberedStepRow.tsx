/*
 * Lays out one instruction beside its number in a circle. The caller supplies the number, so it
 * also keeps the order of the steps.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitDisabledFill, kitNavyText} from '@/design/palette'
import {subtitleTextStyle} from '@/design/text'

/** A step of numbered instructions. */
export function NumberedStepRow({step, children}: {step: number; children: ReactNode}) {
  return (
    <View style={styles.row}>
      <View style={styles.number}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{step}</Text>
      </View>
      <View style={styles.content}>{children}</View>
    </View>
  )
}

/**
 * The radius of 12 is half of 24, which makes the circle. `flex: 1` lets long content wrap beside
 * the number.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 12},
  number: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitDisabledFill,
  },
  content: {flex: 1},
})
