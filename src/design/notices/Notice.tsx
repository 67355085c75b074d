import {Children, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {errorGround, kitBannerBlue, kitNavyText, warningGround} from '../palette'
import {bodyTextStyle14, boldTextStyle} from '../text'
import {OrvelInfoBanner} from './OrvelInfoBanner'
import type {AnyText} from '@/values/records'

type NoticeProps = {
  /** Something to know, to mind, or that went wrong. */
  kind?: 'info' | 'warning' | 'error'
  title?: AnyText
  /** A text; what can be done about it stands inside as an `InlineLink`. */
  children: ReactNode
}

const looks = {
  info: {iconName: 'info_circle.svg', backgroundColor: kitBannerBlue},
  warning: {iconName: 'alert_triangle.svg', backgroundColor: warningGround},
  error: {iconName: 'error_circle.svg', backgroundColor: errorGround},
}

/** A box between the other parts of a page. Screen readers tell at once of what one should mind. */
export const Notice = ({kind = 'info', title, children}: NoticeProps) => (
  <View role={kind === 'info' ? undefined : 'alert'} style={styles.box}>
    <OrvelInfoBanner {...looks[kind]}>
      {!!title && <Text style={boldTextStyle(kitNavyText)}>{title}</Text>}
      <Text style={bodyTextStyle14(kitNavyText)}>{Children.map(children, inOnePiece)}</Text>
    </OrvelInfoBanner>
  </View>
)

/** A browser that translates the page would leave a text beside a link as it was at first. */
const inOnePiece = (part: ReactNode) => (typeof part === 'string' ? <Text>{part}</Text> : part)

const styles = StyleSheet.create({box: {alignSelf: 'stretch'}})
