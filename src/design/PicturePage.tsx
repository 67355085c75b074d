import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from './Heading'
import {messageRole} from './notices/messageRole'
import {kitGreyText, kitNavyText, kitWhite} from './palette'
import {Picture} from './Picture'
import {isSign} from './pictures/start'
import {Screen} from './Screen'
import {bodyTextStyle16, scaledDimension} from './text'

type PicturePageProps = {
  picture: string
  /** Width of the picture. By default, plain icons are smaller than scenes. */
  pictureSize?: number
  pictureColor?: string
  title: ReactNode
  titleSize?: number
  titleColor?: string
  /** Shown below the title. */
  text?: ReactNode
  /** Buttons at the bottom. */
  bottom?: ReactNode
  /** Title in the top bar, beside the back button. */
  barTitle?: string
  barTitleColor?: string
  /** Shows the back button even without `barTitle`. */
  hasBack?: boolean
  /** Shows a close button instead of the back button, for a page that is not a step of a flow. */
  hasCross?: boolean
  /** Control at the right end of the top bar. */
  action?: ReactNode
  /** Disables the system's back. */
  stays?: boolean
  /** Called by the system's back, which then does not close the page. */
  onBack?: () => unknown
  /** Background colour of the page, on which texts are white. */
  fill?: string
  children?: ReactNode
}

const signSize = 112

/** A page with one message or one step, below a picture. */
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
          <Text role={messageRole()} style={[bodyTextStyle16(fill ? kitWhite : kitGreyText), styles.text]}>
            {text}
          </Text>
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
