import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreyText, kitNavyText, kitWhite} from '../../../../design/palette'
import {Picture} from '../../../../design/Picture'
import {Screen} from '../../../../design/Screen'
import {buildTextStyle, scaledDimension} from '../../../../design/text'
import {TextLink} from '../../TextLink'

type PicturePageProps = {
  picture: string
  /** A plain sign needs less room than a scene. */
  pictureSize?: number
  title: string
  /** Under the title: a text, or pieces of one. */
  text: ReactNode
  /** The buttons. */
  bottom: ReactNode
  /** Adds "Salir" to the top bar. */
  onLeave?: () => unknown
  /** The system's back does nothing. */
  stays?: boolean
  dark?: boolean
  children?: ReactNode
}

/** One step of the recovery: a picture that tells where one is, and what to do next. */
export function PicturePage({picture, pictureSize = 180, title, text, dark = false, ...page}: PicturePageProps) {
  const {bottom, onLeave, stays = false, children} = page
  return (
    <Screen
      hasBack={false}
      onBack={stays ? () => {} : undefined}
      action={onLeave && <TextLink text="Salir" onPress={onLeave} />}
      background={dark ? kitBlue : kitWhite}
      bottom={<View style={styles.buttons}>{bottom}</View>}
      contentStyle={styles.content}
    >
      <Picture name={picture} width={pictureSize} height={pictureSize} />
      {scaledDimension(1)}
      <Text
        role="heading"
        style={[buildTextStyle({color: dark ? kitWhite : kitNavyText, size: 24, weight: 700}), styles.text]}
      >
        {title}
      </Text>
      {scaledDimension(0.5)}
      <Text style={[buildTextStyle({color: dark ? kitWhite : kitGreyText}), styles.text]}>{text}</Text>
      {children}
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center'},
  text: {textAlign: 'center'},
  buttons: {rowGap: 12},
})
