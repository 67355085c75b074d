/*
 * Draws one row with the count as text and a bar filled to the achieved part of the goal.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitDisabledFill, kitGreyText} from '@/design/palette'
import {buildTextStyle, type FontWeight} from '@/design/text'

type MissionProgressBarProps = {achieved: number; goal: number; height: number; weight: FontWeight}

/** A mission without progress shows this share of the bar. */
const least = 0.03

export function MissionProgressBar({achieved, goal, height, weight}: MissionProgressBarProps) {
  // `||` catches both a zero share and the NaN of 0/0, so each gives 0.03. Going past the goal is
  // capped: 15 of 10 gives 1.5, then 1, which is a full bar.
  const share = Math.min(1, achieved / goal || least)
  return (
    <View style={styles.row}>
      <Text style={buildTextStyle({color: kitGreyText, size: 12, weight})}>{`${achieved}/${goal}`}</Text>
      <View style={[styles.line, {height, borderRadius: height / 2}]}>
        <View style={{width: `${share * 100}%`, height, borderRadius: height / 2, backgroundColor: kitBlue}} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  line: {flex: 1, overflow: 'hidden', backgroundColor: kitDisabledFill},
})
