/*
 * Lays out a centred page with a picture, a heading, an optional text and buttons at the bottom.
 * It keeps no state: the caller decides through the props what is shown and how the page can be
 * left.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelIconButton} from '../../design/OrvelIconButton'
import {kitBlack, kitGreyText, kitNavyText, kitWhite} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Screen} from '../../design/Screen'
import {buildTextStyle, scaledDimension, titleTextStyle} from '../../design/text'

type PicturePageProps = {
  /** The name of a picture, or a drawing of the page's own. */
  picture: string | ReactNode
  /**
   * Applies only to a picture given by name, as both width and height. A drawing of the caller's
   * own keeps its size.
   */
  pictureSize?: number
  title: string
  /**
   * An empty text draws nothing. The `!!` matters, since React Native doesn't allow a bare string
   * outside a `Text`.
   */
  text?: string
  /** The buttons. */
  bottom?: ReactNode
  /** Puts a cross at the top. */
  onClose?: () => void
  /** The system's back does nothing. */
  stays?: boolean
  /**
   * Navy background with white title and text.
   */
  dark?: boolean
}

/** Tells one thing, with a picture above it. */
export function PicturePage({picture, pictureSize = 96, title, text, bottom, dark, ...page}: PicturePageProps) {
  const {onClose, stays} = page
  // Without `onClose` this is undefined, and the page has no cross.
  const close = onClose && (
    <OrvelIconButton
      label="Cerrar"
      asset="lib/assets/svg/icon_close.svg"
      size={24}
      color={kitBlack}
      onPressed={onClose}
    />
  )
  // `stays` passes a handler that does nothing; `undefined` would leave the back action to
  // `Screen`.
  return (
    <Screen
      hasBack={false}
      action={close}
      onBack={stays ? () => {} : undefined}
      background={dark ? kitNavyText : kitWhite}
      bottom={bottom && <View style={styles.buttons}>{bottom}</View>}
      contentStyle={styles.content}
    >
      {typeof picture === 'string' ? <Picture name={picture} width={pictureSize} height={pictureSize} /> : picture}
      {scaledDimension()}
      <Text role="heading" style={[titleTextStyle({size: 24, color: dark ? kitWhite : kitNavyText}), styles.text]}>
        {title}
      </Text>
      {scaledDimension(0.5)}
      {!!text && <Text style={[buildTextStyle({color: dark ? kitWhite : kitGreyText}), styles.text]}>{text}</Text>}
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center'},
  text: {textAlign: 'center'},
  buttons: {rowGap: 12},
})
