import {createRef, useEffect, useLayoutEffect, useState, type ReactNode} from 'react'
import {AppState, PanResponder, StyleSheet, View} from 'react-native'
import {CarouselController, type CarouselCommand} from './CarouselController'
import {itemOfPage, neighbour, pageAfterDrag} from './carouselPages'
import {hasKeyboardFocus} from '../overlays/focus'
import {LiveRegion} from '../notices/LiveRegion'
import {clipped} from '../panels/clipped'
import {screenReader} from '@/platform/phone/screenReader'
import {useIsInFront} from '../overlays/useIsInFront'
import type {SlidingHandle} from '../motion/frames'
import {PageIndicator, type PageIndicatorConfig} from './PageIndicator'
import {PageTurner} from './PageTurner'
import {screenSize} from '../screen'
import {Sliding} from '../motion/Sliding'
import {Tap} from '../Tap'

type BannerCarouselProps = {
  itemCount: number
  itemBuilder: (index: number) => ReactNode
  autoPlay?: boolean
  autoPlayIntervalMs?: number
  /** Duration of an automatic move. */
  transitionMs?: number
  /** The pages repeat without end, in both directions. */
  infinite?: boolean
  initialIndex?: number
  /** Width of one page as a share of the carousel. */
  viewportFraction?: number
  onPageChanged?: (index: number) => void
  onItemTap?: (index: number) => void
  /** The pages contain buttons, which screen readers also find on the pages beside the current one. */
  hasButtons?: boolean
  controller?: CarouselController
  indicator?: PageIndicatorConfig
  /** Shows the page indicator below the pages instead of over them. */
  indicatorBelow?: boolean
}

/**
 * Shows one page at a time. The user swipes, and a timer or a controller can move on. The carousel is as high as its
 * highest page.
 */
export function BannerCarousel(props: BannerCarouselProps) {
  // The key resets the position when the pages change.
  return <Carousel key={`${props.itemCount} ${props.infinite} ${props.viewportFraction}`} {...props} />
}

function Carousel(props: BannerCarouselProps) {
  const {itemCount, itemBuilder, infinite = false, viewportFraction = 1, onItemTap, hasButtons, indicator} = props
  const [width, setWidth] = useState(() => screenSize().width)
  const {shown, moves} = useMoves(props, width)
  const [start] = useState(shown)
  const pageWidth = width * viewportFraction
  const index = itemOfPage(shown.page, itemCount)
  const marks = indicator && itemCount > 0 && <PageIndicator index={index} itemCount={itemCount} config={indicator} />

  return (
    <View
      style={styles.carousel}
      // A page that the user reads or is about to open must not move away.
      onFocus={({target}) => hasKeyboardFocus(target) && moves.hold('focus')}
      onBlur={() => moves.letGo('focus')}
      onPointerEnter={({nativeEvent}) => nativeEvent.pointerType === 'mouse' && moves.hold('mouse')}
      onPointerLeave={() => moves.letGo('mouse')}
    >
      {/* The page may have been turned with a button beside the carousel. */}
      {!props.autoPlay && <LiveRegion text={shown === start ? '' : `Página ${index + 1} de ${itemCount}`} />}
      {itemCount > 1 && <PageTurner index={index} itemCount={itemCount} onStep={moves.follow} />}
      <View
        style={[styles.pages, clipped]}
        onLayout={event => setWidth(event.nativeEvent.layout.width)}
        {...moves.pan.panHandlers}
      >
        <Sliding ref={moves.row} style={styles.row}>
          {pagesAround(shown, itemCount, infinite).map((page, place) => {
            const item = itemOfPage(page, itemCount)
            const style = {width: pageWidth, marginLeft: place === 0 ? page * pageWidth : 0}
            return (
              <View
                key={page}
                aria-hidden={!hasButtons && page !== shown.page}
                onFocus={({target}) => page !== shown.page && hasKeyboardFocus(target) && moves.moveTo(page)}
                style={style}
              >
                {onItemTap ? (
                  <Tap
                    onPress={() => !moves.wasDragged() && onItemTap(item)}
                    forFingersOnly={page !== shown.page}
                    style={styles.item}
                  >
                    {itemBuilder(item)}
                  </Tap>
                ) : (
                  itemBuilder(item)
                )}
              </View>
            )
          })}
        </Sliding>
      </View>
      {props.indicatorBelow ? (
        <View style={styles.below}>{marks}</View>
      ) : (
        <View style={[styles.over, indicator?.alignment]}>{marks}</View>
      )}
    </View>
  )
}

/** The current page, and the one from which the carousel is still moving. */
type Shown = {page: number; from: number}

/** Returns the pages that can become visible. Only these are rendered. */
function pagesAround({page, from}: Shown, itemCount: number, isCircle: boolean) {
  if (itemCount === 0) return []
  const first = Math.min(page, from) - 1
  const last = Math.max(page, from) + 1
  const pages = Array.from({length: last - first + 1}, (_, place) => first + place)
  return isCircle ? pages : pages.filter(candidate => candidate >= 0 && candidate < itemCount)
}

function useMoves(props: BannerCarouselProps, width: number) {
  const [ownController] = useState(() => new CarouselController())
  const [shown, setShown] = useState<Shown>(() => {
    const {initialIndex: page = 0} = props
    return {page, from: page}
  })
  const [moves] = useState(() => new Moves(props, setShown))
  const {controller = ownController, autoPlay, autoPlayIntervalMs} = props
  const isInFront = useIsInFront()
  useLayoutEffect(() => moves.update(props, width, isInFront))
  useEffect(() => controller.lead(moves.follow), [controller, moves])
  useEffect(() => {
    moves.playIfOn(controller)
    const watch = AppState.addEventListener('change', state => (state === 'active' ? moves.goOn() : moves.stop()))
    return () => {
      watch.remove()
      moves.stop()
    }
  }, [controller, moves, isInFront, autoPlay, autoPlayIntervalMs])
  return {shown, moves}
}

/** Moves the pages on commands, by timer and by touch. */
class Moves {
  readonly row = createRef<SlidingHandle>()
  private width = 0
  private isInFront = false
  private page = 0
  private timer: ReturnType<typeof setInterval> | undefined
  private readonly holds = new Set<'focus' | 'mouse'>()
  private controller: CarouselController | undefined
  private dragEnd = 0

  constructor(
    private props: BannerCarouselProps,
    private show: (shown: Shown) => void,
  ) {
    this.page = props.initialIndex ?? 0
  }

  update(props: BannerCarouselProps, width: number, isInFront: boolean) {
    this.props = props
    this.isInFront = isInFront
    if (width === this.width) return
    this.width = width
    void this.place(this.page, 0)
  }

  private get pageWidth() {
    return this.width * (this.props.viewportFraction ?? 1) || 1
  }

  /** Moves a page to the centre. `page` may be a fraction while the user drags. */
  private async place(page: number, ms: number) {
    const x = (this.width - this.pageWidth) / 2 - page * this.pageWidth
    return this.row.current?.moveTo(x, 0, ms)
  }

  readonly follow = async (command: CarouselCommand) => {
    const {itemCount, infinite = false, transitionMs = 300} = this.props
    if (command === 'play') return this.play()
    if (command === 'stop') return this.stop()
    if (itemCount === 0) return
    const step = command === 'next' ? 1 : -1
    const target = command === 'first' ? 0 : neighbour(this.page, step, itemCount, infinite)
    await this.moveTo(target, transitionMs)
  }

  playIfOn(controller: CarouselController) {
    this.controller = controller
    if (controller.autoPlayOverride ?? this.props.autoPlay) this.play()
  }

  private play() {
    // Stops while another page covers the carousel or the app is in the background.
    if (!this.isInFront || AppState.currentState === 'background' || this.holds.size) return
    const advance = () => screenReader.isOn || void this.follow('next')
    this.timer ??= setInterval(advance, this.props.autoPlayIntervalMs ?? 4000)
  }

  /** Keeps the current page while the keyboard focus or the mouse is on the carousel. */
  hold(reason: 'focus' | 'mouse') {
    this.holds.add(reason)
    this.stop()
  }

  letGo(reason: 'focus' | 'mouse') {
    if (this.holds.delete(reason)) this.goOn()
  }

  readonly stop = () => {
    clearInterval(this.timer)
    this.timer = undefined
  }

  readonly goOn = () => {
    if (this.controller) this.playIfOn(this.controller)
  }

  async moveTo(target: number, ms = 300) {
    const from = this.page
    this.page = target
    this.show({page: target, from})
    if (target !== from) this.props.onPageChanged?.(itemOfPage(target, this.props.itemCount))
    if (await this.place(target, ms)) this.show({page: target, from: target})
  }

  /** Prevents the end of a swipe from counting as a tap on the page. */
  readonly wasDragged = () => Date.now() - this.dragEnd < 50

  readonly pan = PanResponder.create({
    onMoveShouldSetPanResponder: (_, {dx, dy}) => Math.abs(dx) > 8 && Math.abs(dx) > Math.abs(dy) * 1.5,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: this.stop,
    onPanResponderMove: (_, {dx}) => {
      const {itemCount, infinite} = this.props
      const dragged = -dx / this.pageWidth
      const isPastEnd = !infinite && (this.page + dragged < 0 || this.page + dragged > itemCount - 1)
      void this.place(this.page + (isPastEnd ? dragged / 3 : dragged), 0)
    },
    onPanResponderRelease: (_, {dx, vx}) => this.release(dx, vx),
    onPanResponderTerminate: () => this.release(0, 0),
  })

  private release(dx: number, vx: number) {
    this.dragEnd = Date.now()
    const {itemCount, infinite = false} = this.props
    void this.moveTo(pageAfterDrag(this.page, -dx / this.pageWidth, -vx, itemCount, infinite))
    this.goOn()
  }
}

const styles = StyleSheet.create({
  carousel: {flexGrow: 1},
  // Vertical swipes scroll the page around the carousel.
  pages: {flexGrow: 1, touchAction: 'pan-y', userSelect: 'none'} as object,
  row: {flexGrow: 1, flexDirection: 'row'},
  item: {flexGrow: 1},
  below: {alignItems: 'center'},
  over: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'flex-end',
    alignItems: 'center',
    pointerEvents: 'none',
  },
})
