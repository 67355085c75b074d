import {NavigationContext} from '@react-navigation/native'
import {useContext, useRef, useState, type ReactNode} from 'react'
import {
  StyleSheet,
  Text,
  View,
  type ScrollView,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {BackControl} from './controls/BackControl'
import {CloseControl} from './controls/CloseControl'
import {AboveKeyboard, minContentHeight} from './fields/AboveKeyboard'
import {LowerEdgeProvider, PageScroll} from './lists/PageScroll'
import {BackGuard} from './overlays/BackGuard'
import {kitCardBorder, kitNavyText, kitWhite} from './palette'
import {subtitleTextStyle} from './text'
import type {AnyText} from '@/values/records'

type ScreenProps = {
  title?: AnyText
  titleColor?: string
  /** Called by the back button and the system's back. Without it, they close the screen. */
  onBack?: () => unknown
  hasBack?: boolean
  /** Shows a close button instead of the back button, for a page that is not a step of a flow. */
  hasCross?: boolean
  /** Called by the back or close button only, if the system's back must do something else. */
  onControl?: () => unknown
  /** False disables the system's back: only the page's own controls leave it. */
  hasSystemBack?: boolean
  /** Control at the right end of the top bar. */
  action?: ReactNode
  /** Points, if `action` is wider than an icon: a long title then leaves it this room. */
  actionWidth?: number
  /** Stays at the bottom edge, above the keyboard. */
  bottom?: ReactNode
  bottomStyle?: ViewStyle
  /** False for content that scrolls by itself, for example a long list. */
  scrolls?: boolean
  onScroll?: ScrollViewProps['onScroll']
  /** Distance between the content and the sides. */
  margin?: number
  background?: string
  contentStyle?: StyleProp<ViewStyle>
  children?: ReactNode
}

const stay = () => {}
const noInsets = {top: 0, bottom: 0, left: 0, right: 0}

/** The layout of a page: top bar, scrolling content and fixed content at the bottom. */
export function Screen({
  title,
  titleColor = kitNavyText,
  onBack,
  hasBack = true,
  hasCross = false,
  onControl = onBack,
  hasSystemBack = true,
  action,
  actionWidth = 32,
  bottom,
  bottomStyle,
  scrolls = true,
  onScroll,
  margin = 24,
  background = kitWhite,
  contentStyle,
  children,
}: ScreenProps) {
  const insets = useContext(SafeAreaInsetsContext) ?? noInsets
  const isRoute = !!useContext(NavigationContext)
  const scroll = useRef<ScrollView>(null)
  const [hasMore, setHasMore] = useState(false)
  const guarded = hasSystemBack ? onBack : stay
  const foot = bottom ? 16 : insets.bottom + 24
  return (
    <View style={[styles.screen, {backgroundColor: background, paddingTop: insets.top}]}>
      {guarded && isRoute && <BackGuard onBack={guarded} />}
      <AboveKeyboard inset={insets.bottom} scroll={scroll} hasFoot={scrolls && !!bottom}>
        {(hasBack || !!title || !!action) && (
          <View style={styles.bar}>
            <View style={styles.side}>
              {hasBack && (hasCross ? <CloseControl onPress={onControl} /> : <BackControl onPress={onControl} />)}
            </View>
            <Text role={title ? 'heading' : undefined} style={[subtitleTextStyle({color: titleColor}), styles.title]}>
              {title}
            </Text>
            <View style={[styles.side, styles.end, {minWidth: actionWidth + 32}]}>{action}</View>
          </View>
        )}
        <LowerEdgeProvider value={bottom ? setHasMore : undefined}>
          {scrolls ? (
            <PageScroll
              ref={scroll}
              onScroll={onScroll}
              style={[styles.content, {minHeight: minContentHeight}]}
              contentContainerStyle={[styles.column, {paddingHorizontal: margin, paddingBottom: foot}, contentStyle]}
            >
              {children}
            </PageScroll>
          ) : (
            <View style={[styles.content, {paddingHorizontal: margin}, contentStyle]}>{children}</View>
          )}
        </LowerEdgeProvider>
        {!!bottom && (
          <View
            style={[
              styles.foot,
              {paddingHorizontal: margin, paddingBottom: insets.bottom + 16},
              hasMore && styles.edge,
              bottomStyle,
            ]}
          >
            {bottom}
          </View>
        )}
      </AboveKeyboard>
    </View>
  )
}

const styles = StyleSheet.create({
  screen: {flex: 1},
  bar: {minHeight: 56, flexDirection: 'row', alignItems: 'center'},
  // In browsers, a long title without spaces would push the controls aside.
  title: {flexShrink: 1, minWidth: 0, textAlign: 'center'},
  // Both sides grow equally, so that the title is centred whatever stands beside it.
  side: {flexGrow: 1, flexBasis: 0, minWidth: 64, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center'},
  end: {justifyContent: 'flex-end'},
  content: {flex: 1},
  column: {flexGrow: 1, paddingTop: 8},
  foot: {paddingTop: 8},
  edge: {boxShadow: `0 -1px 0 ${kitCardBorder}, 0 -4px 12px #0C122D14`},
})
