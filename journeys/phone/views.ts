import type {Node} from './Device'
import type {Hand} from './Hand'

type Region = {latitude: number; longitude: number; latitudeDelta: number; longitudeDelta: number}

const frame = {width: 375, height: 667}

/** Returns the size of a view, as far as its styles define it. */
export function boxOf({props}: Node) {
  const size = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise)
  return {x: 0, y: 100, width: size(props.width, frame.width), height: size(props.height, 400)}
}

/** Sends the events that native views send after they were added. */
export function greet(hand: Hand, node: Node) {
  const {width, height} = boxOf(node)
  hand.fire(node, 'onLayout', {layout: {x: 0, y: 0, width, height}})
  if (/ExpoImage|RCTImageView/.test(node.type)) hand.fire(node, 'onLoad', {source: {width: 320, height: 240, url: ''}})
  if (/ExpoCamera/.test(node.type)) hand.fire(node, 'onCameraReady', {})
  if (/MapView$|AIRMap$/.test(node.type)) {
    hand.fire(node, 'onMapReady', {})
    hand.fire(node, 'onRegionChangeComplete', regionEvent(node.props.initialRegion as Region))
  }
  if (/RNCWebView/.test(node.type)) {
    const url = (node.props.newSource as {uri?: string} | undefined)?.uri ?? 'about:blank'
    const page = {url, title: '', loading: false, canGoBack: false, canGoForward: false}
    hand.fire(node, 'onLoadingStart', {...page, loading: true})
    hand.fire(node, 'onLoadingFinish', page)
  }
}

const regionEvent = (region: Region) => ({region, continuous: false, isGesture: false})

/** Carries out a command of the app for a native view. */
export function obey(hand: Hand, node: Node, command: string, args: unknown[]) {
  const item = hand.items().find(({node: known}) => known.handle === node.handle)
  if (command === 'focus' && item) hand.focus(item)
  if (command === 'blur' && item && hand.isFocused(item)) hand.blur()
  if (command === 'setTextAndSelection' && item) {
    const [, text, cursor] = args as [number, string | null, number]
    hand.remember(item, text ?? hand.valueOf(item), cursor < 0 ? undefined : cursor)
  }
  if (command === 'scrollTo' || command === 'scrollToEnd') {
    const [x, y] = command === 'scrollTo' ? (args as number[]) : [5000, 5000]
    const told = {
      contentOffset: {x, y},
      contentSize: {width: 10_000, height: 10_000},
      layoutMeasurement: frame,
      zoomScale: 1,
    }
    hand.fire(node, 'onScroll', told)
    if (args.at(-1) !== false) hand.fire(node, 'onMomentumScrollEnd', told)
    hand.scrolled()
  }
  if (command === 'animateToRegion')
    hand.fire(node, 'onRegionChangeComplete', regionEvent(JSON.parse(args[0] as string)))
  if (command === 'fitToCoordinates') {
    const places: Region[] = JSON.parse(args[0] as string)
    const middle = (key: 'latitude' | 'longitude') => places.reduce((sum, place) => sum + place[key], 0) / places.length
    const region = {
      latitude: middle('latitude'),
      longitude: middle('longitude'),
      latitudeDelta: 0.02,
      longitudeDelta: 0.02,
    }
    hand.fire(node, 'onRegionChangeComplete', regionEvent(region))
  }
}
