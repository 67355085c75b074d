/*
 * Shows a row of pages that slides sideways, moved by swipes, a timer or a controller's commands.
 * `Carousel` draws what `usePages` returns, while one `Moves` object keeps what must outlast a
 * render: the current page, the animated position and the timer. It tells React of a new page
 * through `show`, and gets new props and the page width back through `update`. Page numbers may
 * lie outside the items when the carousel is infinite, so `itemOfPage` turns them into item
 * indexes before anything is built or reported.
 */
import {useEffect, useState, type ReactNode} from 'react'
import {Animated, Easing, PanResponder, StyleSheet, View} from 'react-native'
import {CarouselController, type CarouselCommand} from './CarouselController'
import {itemOfPage, neighbour, pageAfterDrag} from './carouselPages'
import {PageIndicator, type PageIndicatorConfig} from './PageIndicator'
import {screenSize} from './screen'
import {Tap} from './Tap'

type BannerCarouselProps = {
  itemCount: number
  itemBuilder: (index: number) => ReactNode
  autoPlay?: boolean
  autoPlayIntervalMs?: number
  /** How long an automatic move takes. */
  transitionMs?: number
  /** Runs in a circle, in both directions. */
  infinite?: boolean
  /** The share of the width that one page takes. */
  viewportFraction?: number
  onPageChanged?: (index: number) => void
  onItemTap?: (index: number) => void
  controller?: CarouselController
  indicator?: PageIndicatorConfig
  /** Under the pages instead of over them. */
  indicatorBelow?: boolean
}

const ease = Easing.bezier(0.25, 0.1, 0.25, 1)

/** Shows one page at a time; the person swipes, a timer or a controller moves on. As high as its highest page. */
export function BannerCarousel(props: BannerCarouselProps) {
  // With other pages it begins anew.
  return <Carousel key={`${props.itemCount} ${props.infinite} ${props.viewportFraction}`} {...props} />
}

function Carousel(props: BannerCarouselProps) {
  const {itemCount, itemBuilder, viewportFraction = 1, onItemTap, indicator, indicatorBelow = false} = props
  const {page, position, drawn, width, measure, panHandlers, wasDragged} = usePages(props)
  const pageWidth = width * viewportFraction
  const index = itemOfPage(page, itemCount)

  // Page n lies n page widths from the row's start, so the row moves back by that much, plus half
  // of the spare width to centre the page. At a width of 400 and a fraction of 0.8, page 2 gives
  // -640 + 40 = -600.
  const translateX = Animated.add(Animated.multiply(position, -pageWidth), (width - pageWidth) / 2)
  const marks = indicator && itemCount > 0 && <PageIndicator index={index} itemCount={itemCount} config={indicator} />

  return (
    <View style={styles.carousel}>
      <View style={styles.pages} onLayout={event => measure(event.nativeEvent.layout.width)} {...panHandlers}>
        {itemCount > 0 && (
          <Animated.View style={[styles.row, {transform: [{translateX}]}]}>
            {drawn.map((number, place) => {
              const item = itemOfPage(number, itemCount)
              // Pages that are not drawn take no room, so a margin pushes the first drawn one to
              // its place and the others follow it. If 3, 4 and 5 are drawn at 320 each, the
              // margin is 960.
              const style = {width: pageWidth, marginLeft: place === 0 ? number * pageWidth : 0}
              return (
                <View key={number} aria-hidden={number !== page} style={style}>
                  {onItemTap ? (
                    <Tap onPress={() => !wasDragged() && onItemTap(item)} style={styles.item}>
                      {itemBuilder(item)}
                    </Tap>
                  ) : (
                    itemBuilder(item)
                  )}
                </View>
              )
            })}
          </Animated.View>
        )}
      </View>
      {indicatorBelow ? (
        <View style={styles.below}>{marks}</View>
      ) : (
        <View style={[styles.over, indicator?.alignment]}>{marks}</View>
      )}
    </View>
  )
}

/** Which pages are drawn, where they are, and what moves them. */
function usePages(props: BannerCarouselProps) {
  const [ownController] = useState(() => new CarouselController())
  const controller = props.controller ?? ownController
  const [width, setWidth] = useState(() => screenSize().width)
  const [shown, setShown] = useState({page: 0, from: 0})
  const [moves] = useState(() => new Moves(props, setShown))

  // Has no dependency list, so it runs after each render, and stands before the other effects so
  // that they find the current props in `moves`.
  useEffect(() => moves.update(props, width * (props.viewportFraction ?? 1)))
  useEffect(() => controller.lead(moves.follow), [controller, moves])
  const {autoPlay, autoPlayIntervalMs} = props
  useEffect(() => {
    moves.playIfOn(controller)
    return moves.stop
  }, [controller, moves, autoPlay, autoPlayIntervalMs])

  const {itemCount, infinite = false} = props
  // During a move the pages from its start to its end are drawn, with one more on each side. From
  // 0 to 3 that is -1 to 4; with four items and no `infinite`, the filter leaves 0 to 3.
  const first = Math.min(shown.page, shown.from) - 1
  const last = Math.max(shown.page, shown.from) + 1
  const drawn = Array.from({length: last - first + 1}, (_, place) => first + place).filter(
    number => infinite || (number >= 0 && number < itemCount),
  )
  return {
    page: shown.page,
    position: moves.position,
    drawn,
    width,
    measure: setWidth,
    panHandlers: moves.pan.panHandlers,
    wasDragged: moves.wasDragged,
  }
}

class Moves {
  readonly position = new Animated.Value(0)
  private width = 1
  private page = 0
  private timer: ReturnType<typeof setInterval> | undefined
  private controller: CarouselController | undefined
  private dragEnd = 0

  constructor(
    private props: BannerCarouselProps,
    private show: (shown: {page: number; from: number}) => void,
  ) {}

  update(props: BannerCarouselProps, pageWidth: number) {
    this.props = props
    this.width = pageWidth || 1
  }

  /**
   * The promise of a move resolves when its animation ends, even if a drag or a newer move cut it
   * short, so a caller that waits is not left hanging.
   */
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
    // A choice made through the controller goes before the `autoPlay` prop, and so an override of
    // false keeps the timer off.
    if (controller.autoPlayOverride ?? this.props.autoPlay) this.play()
  }

  private play() {
    // A second call keeps the running timer; replacing its handle would leave the first one
    // ticking with no way to stop it.
    this.timer ??= setInterval(() => void this.follow('next'), this.props.autoPlayIntervalMs ?? 4000)
  }

  readonly stop = () => {
    clearInterval(this.timer)
    // Must be emptied as well as cleared, or `play` would take the old handle for a running timer
    // and not start again.
    this.timer = undefined
  }

  private moveTo(target: number, duration: number) {
    const from = this.page
    // Set before the animation starts, so a command that comes during the move counts from its
    // target.
    this.page = target
    this.show({page: target, from})
    const {itemCount, onPageChanged} = this.props
    if (target !== from) onPageChanged?.(itemOfPage(target, itemCount))
    return new Promise<void>(arrived => {
      Animated.timing(this.position, {toValue: target, duration, easing: ease, useNativeDriver: false}).start(
        ({finished}) => {
          // A move that was cut short must not do this: the newer move has already shown its own
          // range, which this would overwrite.
          if (finished) this.show({page: target, from: target})
          arrived()
        },
      )
    })
  }

  /** The end of a swipe must not count as a tap on the page. */
  readonly wasDragged = () => Date.now() - this.dragEnd < 50

  readonly pan = PanResponder.create({
    // Taken only when clearly sideways: 12 across and 6 down counts, but 12 across and 10 down
    // does not, since 10 * 1.5 is 15.
    onMoveShouldSetPanResponder: (_, {dx, dy}) => Math.abs(dx) > 8 && Math.abs(dx) > Math.abs(dy) * 1.5,
    onPanResponderTerminationRequest: () => false,
    onPanResponderGrant: () => {
      this.stop()
      this.position.stopAnimation()
    },
    onPanResponderMove: (_, {dx}) => {
      const {itemCount, infinite} = this.props
      const dragged = -dx / this.width
      // Past either end the row follows at a third of the finger's pace. On page 0 with pages 300
      // wide, 90 to the right is -0.3 of a page and shows as -0.1.
      const isPastEnd = !infinite && (this.page + dragged < 0 || this.page + dragged > itemCount - 1)
      this.position.setValue(this.page + (isPastEnd ? dragged / 3 : dragged))
    },
    onPanResponderRelease: (_, {dx, vx}) => this.release(dx, vx),
    onPanResponderTerminate: () => this.release(0, 0),
  })

  private release(dx: number, vx: number) {
    this.dragEnd = Date.now()
    const {itemCount, infinite = false} = this.props
    // A finger moving left has a negative `dx` but leads to a higher page, so distance and speed
    // both change sign.
    const target = pageAfterDrag(this.page, -dx / this.width, -vx, itemCount, infinite)
    void this.moveTo(target, 300)
    if (this.controller) this.playIfOn(this.controller)
  }
}

const styles = StyleSheet.create({
  carousel: {flexGrow: 1},
  // A finger that moves up or down scrolls the page around it.
  pages: {flexGrow: 1, overflow: 'hidden', touchAction: 'pan-y', userSelect: 'none'} as object,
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
