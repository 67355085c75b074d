import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from './Heading'
import {kitGreyText, kitNavyText, kitWhite} from './palette'
import {Picture} from './Picture'
import {isSign} from './pictures/start'
import {Screen} from './Screen'
import {bodyTextStyle16, scaledDimension} from './text'

type PicturePageProps = {
  picture: string
  /** Of a scene; plain signs have one size everywhere. */
  pictureSize?: number
  pictureColor?: string
  title: ReactNode
  titleSize?: number
  titleColor?: string
  /** Under the title: a text, or pieces of one. */
  text?: ReactNode
  /** The buttons. */
  bottom?: ReactNode
  /** Stands in the top bar, beside the way back. */
  barTitle?: string
  barTitleColor?: string
  /** Shows the way back, also without a title in the bar. */
  hasBack?: boolean
  /** The same with a cross, for a page beside the way. */
  hasCross?: boolean
  /** Stands at the right end of the top bar. */
  action?: ReactNode
  /** The system's back does nothing. */
  stays?: boolean
  /** What the system's back does instead of closing the page. */
  onBack?: () => unknown
  /** Covers the page; its texts are white then. */
  fill?: string
  children?: ReactNode
}

const signSize = 112

/** Tells one thing, or one step of something longer, with a picture above it. */
export function PicturePage({picture, title, text, fill, ...page}: PicturePageProps) {
  const {
    pictureSize = isSign(picture) ? signSize : 180,
    pictureColor,
    titleSize = 24,
    titleColor = fill ? kitWhite : kitNavyText,
  } = page
  const {
    bottom,
    barTitle,
    barTitleColor,
    hasCross = false,
    hasBack = hasCross || !!barTitle,
    action,
    stays = false,
    onBack,
    children,
  } = page
  return (
    <Screen
      title={barTitle}
      titleColor={barTitleColor}
      hasBack={hasBack}
      hasCross={hasCross}
      onBack={onBack}
      hasSystemBack={!stays}
      action={action}
      background={fill}
      bottom={bottom && <View style={styles.buttons}>{bottom}</View>}
      contentStyle={styles.content}
    >
      <Picture name={picture} width={pictureSize} height={pictureSize} color={pictureColor} />
      {scaledDimension(1)}
      <Heading size={titleSize} color={titleColor} style={styles.text}>
        {title}
      </Heading>
      {!!text && (
        <>
          {scaledDimension(0.5)}
          <Text style={[bodyTextStyle16(fill ? kitWhite : kitGreyText), styles.text]}>{text}</Text>
        </>
      )}
      {children}
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center'},
  text: {textAlign: 'center'},
  buttons: {rowGap: 12},
})
