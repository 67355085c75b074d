import {Children, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {errorGround, kitBannerBlue, kitNavyText, warningGround} from '../palette'
import {bodyTextStyle14, boldTextStyle} from '../text'
import {OrvelInfoBanner} from './OrvelInfoBanner'
import type {AnyText} from '@/values/records'

type NoticeProps = {
  /** 'warning' and 'error' are announced by screen readers. */
  kind?: 'info' | 'warning' | 'error'
  title?: AnyText
  /** A text. Add an `InlineLink` for what the user can do about it. */
  children: ReactNode
}

const looks = {
  info: {iconName: 'info_circle.svg', backgroundColor: kitBannerBlue},
  warning: {iconName: 'alert_triangle.svg', backgroundColor: warningGround},
  error: {iconName: 'error_circle.svg', backgroundColor: errorGround},
}

/** A box with a message between other parts of a page. */
export const Notice = ({kind = 'info', title, children}: NoticeProps) => (
  <View role={kind === 'info' ? undefined : 'alert'} style={styles.box}>
    <OrvelInfoBanner {...looks[kind]}>
      {!!title && <Text style={boldTextStyle(kitNavyText)}>{title}</Text>}
      <Text style={bodyTextStyle14(kitNavyText)}>{Children.map(children, inOnePiece)}</Text>
    </OrvelInfoBanner>
  </View>
)

/**
 * Puts each text into its own element. Otherwise a browser's translation breaks later updates of a text beside a link.
 */
const inOnePiece = (part: ReactNode) => (typeof part === 'string' ? <Text>{part}</Text> : part)

const styles = StyleSheet.create({box: {alignSelf: 'stretch'}})
