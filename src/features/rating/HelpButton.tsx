/*
 * Shows a button that opens a support chat with the given message, first as a pill with icon and
 * text, then as a circle with the icon alone.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text} from 'react-native'
import {kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {openSupportChat} from '@/network/support'

/** Floats over the lower right corner of a screen. Its label is shown for the first two seconds. */
export function HelpButton({message}: {message: string}) {
  const [isExtended, setIsExtended] = useState(true)
  useEffect(() => {
    // The empty dependency list keeps a new `message` from restarting the countdown, and the
    // cleanup stops the timer if the button goes away earlier.
    const timer = setTimeout(() => setIsExtended(false), 2000)
    return () => clearTimeout(timer)
  }, [])
  return (
    <Tap
      label="¿Necesitas ayuda?"
      onPress={() => openSupportChat(message)}
      style={[styles.button, isExtended && styles.extended]}
    >
      <Picture name="whatsapp_icon.svg" width={24} height={24} />
      {isExtended && <Text style={mediumTextStyle(kitWhite)}>¿Necesitas ayuda?</Text>}
    </Tap>
  )
}

/**
 * Without the text, `minWidth` equals the height of 56 and the radius is half of it, which makes
 * the circle.
 */
const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    right: 16,
    bottom: 33,
    minWidth: 56,
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    columnGap: 8,
    borderRadius: 28,
    backgroundColor: 'rgb(37, 211, 102)',
    boxShadow: '0 3px 8px #0C122D33',
  },
  extended: {paddingHorizontal: 20},
})
