/*
 * Draws a scrolling page under a photo header that shrinks with the scroll offset. The scroll view
 * reports its offset to the page component, which passes it to the header; from it the header
 * derives its height and a collapse fraction, and the background uses that fraction to shift and
 * whiten the photo. The header lies over the scroll view, whose top padding equals the full photo
 * height, so the content starts just below the photo.
 */
import {useContext, useState, type ReactNode} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {NetworkImage} from '../NetworkImage'
import {OrvelLoader} from '../OrvelLoader'
import {linearGradient} from '../paint'
import {kitBlue, kitHeaderShadow, kitNavyText, kitWhite, withOpacity} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'
import {subtitleTextStyle} from '../text'
import type {AnyText} from '@/values/records'

/**
 * Height without the safe area. It sets both the toolbar row and the least height of the header,
 * so the two stay equal.
 */
const toolbarHeight = 56

type CollapsingImageHeaderProps = {
  imageUrl: AnyText
  /** Name of the picture that replaces a missing photo. */
  placeholder?: string
  fit?: 'cover' | 'contain'
  /** Height of the photo before the page is scrolled. */
  height?: number
  /** Shown in the bar once the photo has collapsed. */
  title?: AnyText
  /** Control at the lower right corner of the photo. */
  corner?: ReactNode
  /** File name, like "back_arrow.svg". */
  leadingIconName: string
  leadingLabel?: string
  onLeadingPressed: () => unknown
  /** Content that scrolls under the header. */
  children: ReactNode
}

/** A page under a large photo, which collapses to a white bar while the user scrolls. */
export function CollapsingImageHeader({children, height = 468, ...header}: CollapsingImageHeaderProps) {
  // Capped at the photo's height: further scrolling sets the same value, and React can skip the
  // rendering. Negative offsets, from pulling the page down on iOS, pass through.
  const [offset, setOffset] = useState(0)
  return (
    <View style={styles.page}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={event => setOffset(Math.min(event.nativeEvent.contentOffset.y, height))}
        contentContainerStyle={{paddingTop: height}}
      >
        {children}
      </ScrollView>
      <Header {...header} expandedHeight={height} offset={offset} />
    </View>
  )
}

/**
 * Turns the offset into the header's look. At an offset of 200 with a full height of 468, the
 * header is 268 high and `collapse` is about 0.43.
 */
function Header({
  imageUrl,
  placeholder,
  fit,
  leadingIconName,
  leadingLabel = 'Volver',
  onLeadingPressed,
  title,
  corner,
  expandedHeight,
  offset,
}: Omit<CollapsingImageHeaderProps, 'children' | 'height'> & {expandedHeight: number; offset: number}) {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  // Never lower than the toolbar plus the inset. A negative offset makes the header higher than
  // the photo's normal height: -50 gives 518, and the photo grows along, so no gap opens above the
  // content.
  const height = Math.max(toolbarHeight + top, expandedHeight - offset)
  // 0 while the header has its full height or more, and closer to 1 the more it has collapsed.
  const collapse = Math.min(1, Math.max(0, (expandedHeight - height) / expandedHeight))
  // With a height of 468 and an inset of 44, this is true from an offset of 368. The title then
  // appears on a white ground, and the corner control goes.
  const isBar = height <= toolbarHeight + top
  return (
    <View style={[styles.header, {height}, collapse > 0.8 && styles.shadow]}>
      <CollapsingImageBackground
        imageUrl={imageUrl}
        placeholder={placeholder}
        fit={fit}
        collapse={collapse}
        expandedHeight={Math.max(expandedHeight, height)}
      />
      {isBar && !!title && <View style={[StyleSheet.absoluteFill, styles.page]} />}
      <View style={[styles.toolbar, {top}]}>
        <Tap onPress={onLeadingPressed} label={leadingLabel} style={styles.leading}>
          <Picture name={`lib/assets/svg/${leadingIconName}`} width={24} color={kitBlue} />
        </Tap>
        {isBar && !!title && (
          <Text numberOfLines={1} style={[subtitleTextStyle({color: kitNavyText}), styles.title]}>
            {title}
          </Text>
        )}
      </View>
      {!isBar && !!corner && <View style={styles.corner}>{corner}</View>}
    </View>
  )
}

type CollapsingImageBackgroundProps = Pick<CollapsingImageHeaderProps, 'imageUrl' | 'placeholder' | 'fit'> & {
  collapse: number
  /**
   * Height of the whole photo, not of the visible part; larger than usual while the page is pulled
   * down.
   */
  expandedHeight: number
}

/**
 * Keeps the photo at its full height and moves it up, while the clipping parent shrinks around it.
 * At an offset of 200 the photo moves by 100, half as far as the content.
 */
export function CollapsingImageBackground({
  imageUrl,
  placeholder,
  fit,
  collapse,
  expandedHeight: height,
}: CollapsingImageBackgroundProps) {
  // Scales each stop of the gradient by the collapse: at 0 the photo is clear, at 0.5 the white
  // runs from 0 at the top to 0.5 at the bottom.
  const white = (opacity: number) => withOpacity(kitWhite, opacity * collapse)
  return (
    <View style={[StyleSheet.absoluteFill, styles.clip]}>
      {/* The photo moves at half the speed of the page. */}
      <View style={{height, marginTop: (-collapse * height) / 2}}>
        <NetworkImage
          url={imageUrl}
          placeholder={placeholder}
          fit={fit}
          loading={<Loading />}
          style={StyleSheet.absoluteFill}
        />
      </View>
      <View
        style={[
          StyleSheet.absoluteFill,
          linearGradient([white(0), white(0.5), white(0.7), white(0.9), white(1)], [0, 0.1, 0.3, 0.6, 1]),
        ]}
      />
    </View>
  )
}

function Loading() {
  return (
    <View style={styles.loading}>
      <OrvelLoader size={25} />
    </View>
  )
}

/**
 * `box-none` on the header and toolbar lets touches beside their controls reach the scroll view
 * below; the background takes none at all.
 */
const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitWhite},
  header: {position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: kitWhite, pointerEvents: 'box-none'},
  shadow: {boxShadow: `0 4px 12px ${kitHeaderShadow}`},
  toolbar: {
    position: 'absolute',
    left: 16,
    right: 20,
    height: toolbarHeight,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    pointerEvents: 'box-none',
  },
  leading: {padding: 8, borderRadius: 12, backgroundColor: kitWhite},
  title: {flex: 1},
  corner: {position: 'absolute', right: 16, bottom: 12},
  clip: {overflow: 'hidden', pointerEvents: 'none'},
  loading: {flex: 1, backgroundColor: kitWhite, alignItems: 'center', justifyContent: 'center'},
})
