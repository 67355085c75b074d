/*
 * Draws a round white button with an icon at a position that the caller chooses; the label names
 * it, as no text is shown.
 */
import {StyleSheet, type ViewStyle} from 'react-native'
import {kitWhite} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'

type MapButtonProps = {icon: string; label: string; onPress: () => unknown; place: ViewStyle}

/** Lies over a map. */
export const MapButton = ({icon, label, onPress, place}: MapButtonProps) => (
  <Tap onPress={onPress} label={label} reach={0} style={[styles.round, place]}>
    <Picture name={icon} size={24} />
  </Tap>
)

/**
 * The radius is half of 44, which makes a circle. The caller's place follows this style and wins
 * where both set a value.
 */
const styles = StyleSheet.create({
  round: {
    position: 'absolute',
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: kitWhite,
    boxShadow: '0 2px 8px rgba(12, 18, 45, 0.14)',
  },
})
