/*
 * Draws a white disc with a picture that can be tapped. With `place` it is positioned absolutely
 * over the map; without it, the button takes its space in the layout around it.
 */
import {StyleSheet, type ViewStyle} from 'react-native'
import {kitWhite} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import type {AnyText} from '@/values/records'

type MapButtonProps = {
  icon: string
  label: AnyText
  onPress: () => unknown
  /** Position on the map. Leave it out inside a row or column. */
  place?: ViewStyle
  /**
   * Size of the picture. The disc stays 44 points wide.
   */
  size?: number
  color?: string
}

/** A round button over a map. */
export const MapButton = ({icon, label, onPress, place, size = 24, color}: MapButtonProps) => (
  <Tap onPress={onPress} label={label} reach={0} style={[styles.round, place && styles.placed, place]}>
    <Picture name={icon} size={size} color={color} />
  </Tap>
)

/**
 * `MapTabs` uses the same shadow, so a change here affects the tabs too.
 */
export const mapShadow = '0 2px 8px rgba(12, 18, 45, 0.14)'

const styles = StyleSheet.create({
  round: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: kitWhite,
    boxShadow: mapShadow,
  },
  placed: {position: 'absolute'},
})
