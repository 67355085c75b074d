/*
 * Draws a chip with a clock and the time from countdownText, which ticks while the mission runs.
 * An interval only moves `now`; each render derives the remaining time from it.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitStepBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {mediumTextStyle12} from '@/design/text'
import type {Mission} from '@/session/userData'
import {countdownText} from './missionKinds'

/** The time that is left of a flash mission. Before it has begun: its whole duration. */
export function MissionCountdownChip({mission: {estadoMision, fechaFin, periodoComprasHoras}}: {mission: Mission}) {
  const runs = estadoMision === 'EN_PROGRESO'
  const end = fechaFin.getTime()
  const [now, setNow] = useState(Date.now)
  const isOver = now >= end
  useEffect(() => {
    // A mission that does not run shows a fixed duration and needs no timer. `isOver` is a
    // dependency, so the render that reaches the end also clears the interval, and the text stays
    // at "00:00:00".
    if (!runs || isOver) return
    // Reads the clock on each tick instead of counting seconds down, so late ticks do not add up
    // to an error.
    const timer = setInterval(() => setNow(Date.now()), 1000)
    return () => clearInterval(timer)
  }, [runs, isOver])
  return (
    <View style={styles.chip}>
      <Picture name="brio_clock.svg" width={16} height={16} color={kitStepBlue} />
      <Text style={mediumTextStyle12(kitStepBlue)}>
        {countdownText(runs ? end - now : periodoComprasHoras * 3_600_000)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  chip: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 11,
    backgroundColor: kitBannerBlue,
  },
})
