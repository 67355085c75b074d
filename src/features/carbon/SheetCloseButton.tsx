/*
 * Draws a round close button in the top right corner of its parent, and closes through the
 * function it gets from the closing hook.
 */
import {StyleSheet} from 'react-native'
import {useClose} from '../../design/overlays/closing'
import {kitNavyText, kitWhite} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Tap} from '../../design/Tap'

/** Lies over the picture at the top of a sheet. */
export function SheetCloseButton() {
  // The hook must run during rendering, not in the press handler. The handler wraps the function
  // so that no press argument reaches it.
  const close = useClose()
  return (
    <Tap onPress={() => close()} label="Cerrar" style={styles.button}>
      <Picture name="close_icon.png" size={20} color={kitNavyText} />
    </Tap>
  )
}

/**
 * The radius of 18 is half of the 36 side, which makes the button a circle.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    top: 16,
    right: 16,
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
})
