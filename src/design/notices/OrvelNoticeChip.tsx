/*
 * Shows a message in white on a red, rounded row with an icon before it. The whole row reacts to
 * taps if the caller passes a handler.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitRed, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {useScreenSize} from '../screen'
import {Tap} from '../Tap'
import {captionTextStyle12} from '../text'
import type {AnyText} from '@/values/records'

type OrvelNoticeChipProps = {message: AnyText; iconSize: number; onTap?: () => unknown}

/** Not announced by itself, because it often repeats what the field above it says. */
export function OrvelNoticeChip({message, iconSize, onTap}: OrvelNoticeChipProps) {
  const {height} = useScreenSize()
  // A twentieth of the screen's height, such as 40 on a screen 800 high. As a minimum it still
  // lets the chip grow with a message of several lines.
  const style = [styles.chip, {minHeight: height * 0.05}]
  const content = (
    <>
      <Picture name="lib/assets/svg/icon_close.svg" width={iconSize} height={iconSize} color={kitWhite} />
      <Text style={[captionTextStyle12(kitWhite), styles.message]}>{message}</Text>
    </>
  )
  // Both branches share style and content, so the chip looks the same whether or not it can be
  // pressed.
  return onTap ? (
    <Tap onPress={onTap} style={style}>
      {content}
    </Tap>
  ) : (
    <View style={style}>{content}</View>
  )
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 10,
    padding: 8,
    borderRadius: 8,
    backgroundColor: kitRed,
  },
  message: {flex: 1},
})
