/*
 * Lays a scrolling page under a photo header that gets lower as the page moves up. The scroll
 * offset is the state behind it: the header's height follows from the offset, and from the height
 * a collapse share that sets the photo's shift, the white veil and the shadow. The header floats
 * over the scroll view, so the content starts with padding as high as the open header.
 */
import {useContext, useState, type ReactNode} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {NetworkImage} from './NetworkImage'
import {OrvelLoader} from './OrvelLoader'
import {linearGradient} from './paint'
import {kitBlue, kitHeaderShadow, kitWhite, withOpacity} from './palette'
import {Picture} from './Picture'
import {Tap} from './Tap'

const expandedHeight = 468
const toolbarHeight = 56

type CollapsingImageHeaderProps = {
  imageUrl: string
  /** A file name of the kit, like "back_arrow.svg". */
  leadingIconName: string
  leadingLabel?: string
  onLeadingPressed: () => unknown
  /** The page that scrolls under the header. */
  children: ReactNode
}

/** A page under a large photo, which fades to a white bar while the page is scrolled up. */
export function CollapsingImageHeader({children, ...header}: CollapsingImageHeaderProps) {
  // Capped at the open height, so scrolling further sets the same value and the header need not be
  // drawn again. It has no lower cap: a pull beyond the top makes it negative and the header
  // higher.
  const [offset, setOffset] = useState(0)
  return (
    <View style={styles.page}>
      <ScrollView
        scrollEventThrottle={16}
        onScroll={event => setOffset(Math.min(event.nativeEvent.contentOffset.y, expandedHeight))}
        contentContainerStyle={styles.content}
      >
        {children}
      </ScrollView>
      <Header {...header} offset={offset} />
    </View>
  )
}

function Header({
  imageUrl,
  leadingIconName,
  leadingLabel = 'Volver',
  onLeadingPressed,
  offset,
}: Omit<CollapsingImageHeaderProps, 'children'> & {offset: number}) {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  // The toolbar and the system's bar always keep their room. With a `top` of 24 the header stops
  // at 80, reached at an offset of 388; pulled down by 50, it grows to 518.
  const height = Math.max(toolbarHeight + top, expandedHeight - offset)
  const collapse = collapseAt(height)
  return (
    <View style={[styles.header, {height}, collapse > 0.8 && styles.shadow]}>
      <CollapsingImageBackground
        imageUrl={imageUrl}
        collapse={collapse}
        expandedHeight={Math.max(expandedHeight, height)}
      />
      <View style={[styles.toolbar, {top}]}>
        <Tap onPress={onLeadingPressed} label={leadingLabel} reach={8}>
          <Picture name={`lib/assets/svg/${leadingIconName}`} width={24} color={kitBlue} />
        </Tap>
      </View>
    </View>
  )
}

/** 0 when the header is fully open or pulled beyond that, towards 1 the lower it gets. */
function collapseAt(height: number) {
  // The header keeps some height, so 1 is not reached in use: at a height of 80 this gives 388 /
  // 468, about 0.83, which is past the 0.8 where the shadow appears.
  return Math.min(1, Math.max(0, (expandedHeight - height) / expandedHeight))
}

type CollapsingImageBackgroundProps = {imageUrl: string; collapse: number; expandedHeight: number}

/**
 * The prop is renamed to `height` so that it does not hide the constant `expandedHeight`. The
 * photo is as high as the prop, which grows while the header is pulled down, but its shift is
 * reckoned from the constant.
 */
export function CollapsingImageBackground({
  imageUrl,
  collapse,
  expandedHeight: height,
}: CollapsingImageBackgroundProps) {
  // Scales each stop of the gradient by the collapse, so the open header shows the bare photo; at
  // 0.5 the lowest stop is half white.
  const white = (opacity: number) => withOpacity(kitWhite, opacity * collapse)
  return (
    <View style={[StyleSheet.absoluteFill, styles.clip]}>
      {/* The photo moves at half the pace of the page. */}
      <View style={{height, marginTop: (-collapse * expandedHeight) / 2}}>
        <NetworkImage url={imageUrl} loading={<Loading />} style={StyleSheet.absoluteFill} />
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

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitWhite},
  content: {paddingTop: expandedHeight},
  header: {position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: kitWhite, pointerEvents: 'box-none'},
  shadow: {boxShadow: `0 4px 12px ${kitHeaderShadow}`},
  toolbar: {position: 'absolute', left: 16, height: toolbarHeight, justifyContent: 'center'},
  clip: {overflow: 'hidden', pointerEvents: 'none'},
  loading: {flex: 1, backgroundColor: kitWhite, alignItems: 'center', justifyContent: 'center'},
})
