import {StyleSheet, type ViewStyle} from 'react-native'
import {kitBlack, kitBlue, kitSurfaceBlue, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import type {AnyText} from '@/values/records'

export type CornerControlProps = {
  onPress?: () => unknown
  /** Background: none in a bar, a pale disc on a sheet or dialog, a white one over a picture or map. */
  on?: 'bar' | 'sheet' | 'picture'
  /** Position on the sheet or picture. Leave it out inside a row. */
  place?: ViewStyle
  /** For bars that are not white. */
  color?: string
}

/** Shared by `BackControl` and `CloseControl`, so that they have the same look and touch area on every page. */
export function CornerControl({
  label,
  icon,
  onPress,
  on = 'bar',
  place,
  color = on === 'sheet' ? kitBlack : kitBlue,
}: CornerControlProps & {label: AnyText; icon: string}) {
  const size = on === 'sheet' ? 16 : 24
  return (
    <Tap onPress={onPress} label={label} style={[styles[on], place && styles.placed, place]}>
      <Picture name={icon} width={size} height={size} color={color} />
    </Tap>
  )
}

const round: ViewStyle = {alignItems: 'center', justifyContent: 'center', borderRadius: 24}

const styles = StyleSheet.create({
  bar: {...round, width: 48, height: 48, marginHorizontal: -4},
  sheet: {...round, width: 32, height: 32, backgroundColor: kitSurfaceBlue},
  picture: {...round, width: 44, height: 44, backgroundColor: kitWhite, boxShadow: '0 2px 8px rgba(12, 18, 45, 0.14)'},
  placed: {position: 'absolute'},
})
