/*
 * Draws a tile for a programme with a button to change it; what the button does is up to the
 * caller.
 */
import {StyleSheet, Text} from 'react-native'
import {kitBlue, withOpacity} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle12} from '@/design/text'
import {Tile} from '@/design/Tile'
import {useBusyGuard} from '@/design/useBusyGuard'

type ProgrammeCardProps = {icon: string; name: string; about: string; onChange: () => unknown}

export function ProgrammeCard({icon, name, about, onChange}: ProgrammeCardProps) {
  // Presses go through the guard, not straight to `onChange`. Callers should return their promise,
  // since a dropped one leaves the guard nothing to wait for.
  const change = useBusyGuard(onChange)
  return (
    <Tile
      picture={icon}
      title={name}
      text={about}
      end={
        <Tap onPress={change} label="Cambiar programa" reach={6} style={styles.button}>
          <Text style={mediumTextStyle12(kitBlue)}>Cambiar</Text>
        </Tap>
      }
    />
  )
}

const styles = StyleSheet.create({
  button: {paddingHorizontal: 16, paddingVertical: 8, borderRadius: 16, backgroundColor: withOpacity(kitBlue, 0.05)},
})
