import {AnnouncementCheck} from './AnnouncementCheck'
import type {Device, Node, Notification} from './Device'
import {contains, ignoresTouches, isField, isSilent, nameOf, propsOf, readScreen, tidy, type Item} from './drawn'
import {isDisabled, type PhoneLocator} from './PhoneLocator'

/** Milliseconds to wait for a view. After a lost response the app needs longer to find out the result. */
const patience = process.env.TRUTH ? 80_000 : 25_000

/** Reads the phone's screen, touches it and types. */
export class Hand {
  page: unknown
  /** The view that a journey drags with the mouse. */
  held: Item | undefined
  private readonly typed = new WeakMap<object, string>()
  private readonly cursors = new WeakMap<object, number>()
  readonly unwanted: {locator: PhoneLocator; handle: () => Promise<unknown>}[] = []
  private isHandling = false
  private readonly cards = new WeakMap<Notification, Item[]>()
  private restsAt = 0
  private touchedAt = 0
  /** Milliseconds by which the clock of the touches is ahead of the real one. */
  private ahead = 0
  private focused: object | undefined
  /** The view to which the app has moved the screen reader. */
  readerFocus: object | undefined
  private count = 0
  private seenRoots: Node[] | undefined
  private seenItems: Item[] = []

  private readonly announcements: AnnouncementCheck

  constructor(readonly device: Device) {
    this.announcements = new AnnouncementCheck(device)
  }

  items(): Item[] {
    const roots = this.device.surface?.roots ?? []
    if (roots !== this.seenRoots) {
      this.seenRoots = roots
      this.seenItems = readScreen(roots)
      this.announcements.check(this.seenItems)
    }
    return [...this.seenItems, ...this.device.notifications.flatMap(notification => this.cardOf(notification))]
  }

  private cardOf(notification: Notification) {
    const card = this.cards.get(notification) ?? drawCard(notification)
    this.cards.set(notification, card)
    return card
  }

  seen() {
    const [root] = this.items()
    return `On the screen: ${root ? tidy(nameOf(root)).slice(0, 1000) : 'nothing'}`
  }

  /** Gives the app time to react. If it was busy in this time, it still has to act on what it has rendered. */
  async moment() {
    for (let round = 0; round < 8; round++) {
      const begun = performance.now()
      await new Promise<void>(resolve => setTimeout(resolve, 25))
      if (performance.now() - begun < 40) return
    }
  }

  /**
   * Runs the handlers of `addLocatorHandler`. As in a browser, this happens only while the journey waits for another view:
   * after a tap it can still read a message that has opened.
   */
  private async closeUnwanted() {
    const unwanted = this.isHandling ? undefined : this.unwanted.find(({locator}) => locator.find().length)
    if (!unwanted) return
    this.isHandling = true
    await unwanted.handle()
    this.isHandling = false
  }

  async until<T>(look: () => T | undefined | false, complaint: string, ms = patience): Promise<T> {
    const end = Date.now() + ms
    for (;;) {
      const found = look()
      if (found) return found
      if (Date.now() > end) throw new Error(`${complaint}\n${this.seen()}`)
      await this.moment()
      await this.closeUnwanted()
    }
  }

  wait = (locator: PhoneLocator) => this.until(() => locator.find()[0], `${locator.label} is not there`)

  async tap(locator: PhoneLocator) {
    const find = () => locator.find()[0]
    await this.wait(locator)
    const item = await this.until(() => {
      const found = find()
      if (!found?.isReachable || isDisabled(found) || ignoresTouches(found)) return false
      return Date.now() > this.restsAt && found
    }, `${locator.label} cannot be tapped`)
    const notification = this.device.notifications.find(({identifier}) => identifier === item.node.props.notification)
    if (notification) this.device.openNotification(notification)
    else this.touch(item)
    await this.moment()
  }

  /** Touches a view as the second half of a slow double tap. It lies where the last one lay: all touches have one place. */
  async tapAgain(locator: PhoneLocator) {
    this.touch(await this.wait(locator), this.touchedAt + 490)
    await this.moment()
  }

  /** Called after scrolling. The next touch then waits a moment, because it would only stop the movement. */
  scrolled = () => void (this.restsAt = Date.now() + 30)

  /** Sends a touch event to a view. `at` is the time at which a touch begins. */
  drag({node}: Item, event: 'topTouchStart' | 'topTouchMove' | 'topTouchEnd', x: number, y: number, at?: number) {
    if (event === 'topTouchStart') this.passTime(at)
    const timestamp = performance.now() + this.ahead
    const touch = {identifier: 0, target: node.tag, pageX: x, pageY: y, locationX: 5, locationY: 5, timestamp}
    const touches = event === 'topTouchEnd' ? [] : [touch]
    this.device.app.surface.dispatch(node.handle, event, {...touch, touches, changedTouches: [touch]})
  }

  /**
   * Sets the clock of the touches. Journeys are faster than people, and the app would take their taps for double taps: for
   * the app, 600 ms more have passed before each touch.
   */
  private passTime(at = performance.now() + this.ahead + 600) {
    this.touchedAt = at
    this.ahead = at - performance.now()
  }

  /** Taps beside a sheet, which closes it. */
  async tapBeside() {
    const beside = this.items().find(item => item.isReachable && isSilent(item) && !!propsOf(item).onClick)
    if (beside) this.touch(beside)
    await this.moment()
  }

  /** Touches a view briefly. React Native finds the component that handles it. */
  private touch(item: Item, at?: number) {
    this.drag(item, 'topTouchStart', 20, 120, at)
    this.drag(item, 'topTouchEnd', 20, 120)
  }

  async write(locator: PhoneLocator, text: string) {
    const item = await this.until(() => {
      const found = locator.find()[0]
      const field = found && this.items().find(inner => isField(inner) && contains(found, inner))
      return field?.isReachable && !isDisabled(field) && field
    }, `${locator.label} cannot be typed into`)
    this.focus(item)
    this.type(item, text)
    await this.moment()
  }

  type(item: Item, text: string, cursor = text.length) {
    this.remember(item, text, cursor)
    const selection = {start: cursor, end: cursor}
    this.fire(item.node, 'onChange', {text, selection, eventCount: ++this.count, target: item.node.tag})
  }

  /** Stores the text of a field. The cursor moves to its end unless the app places it. */
  remember({node}: Item, text: string, cursor = text.length) {
    this.typed.set(node.handle, text)
    this.cursors.set(node.handle, cursor)
  }

  /** Types at the cursor, after deleting `deleted` characters before it. */
  insert(item: Item, text: string, deleted = 0) {
    const value = this.valueOf(item)
    const cursor = this.cursorOf(item)
    const front = value.slice(0, Math.max(0, cursor - deleted)) + text
    this.type(item, front + value.slice(cursor), front.length)
  }

  cursorOf = (item: Item) => this.cursors.get(item.node.handle) ?? this.valueOf(item).length

  valueOf(item: Item): string {
    return item.node.props.text ?? this.typed.get(item.node.handle) ?? ''
  }

  focusedField = () => this.items().find(item => this.isFocused(item))
  isFocused = ({node}: Item) => node.handle.stateNode?.canonical === this.focused && !!this.focused

  focus({node}: Item) {
    const wanted = node.handle.stateNode?.canonical
    if (wanted === this.focused) return
    this.blur()
    this.focused = wanted
    this.fire(node, 'onFocus', {target: node.tag})
  }

  blur() {
    const left = this.focusedField()
    this.focused = undefined
    if (!left) return
    this.fire(left.node, 'onEndEditing', {text: this.valueOf(left)})
    this.fire(left.node, 'onBlur', {target: left.node.tag})
  }

  async press(locator: PhoneLocator, key: string) {
    const item = await this.wait(locator)
    if (key === 'Enter' && isField(item)) return this.submit(item)
    if (key === 'Enter') return this.activate(item)
    if (key === 'ArrowLeft' && isField(item)) return this.remember(item, this.valueOf(item), this.cursorOf(item) - 1)
    if (key === 'Backspace' && isField(item)) {
      this.insert(item, '', 1)
      return this.moment()
    }
    const actionName = {ArrowDown: 'increment', ArrowRight: 'increment', ArrowUp: 'decrement', ArrowLeft: 'decrement'}[
      key
    ]
    if (!actionName) throw new Error(`A phone has no key "${key}": mark the journey`)
    this.fire(item.node, 'onAccessibilityAction', {actionName})
    await this.moment()
  }

  /** Presses a view as a screen reader does. */
  private async activate(item: Item) {
    const {accessible, focusable, onAccessibilityTap} = item.node.props
    if (this.device.platform === 'android') {
      if (focusable) this.fire(item.node, 'onClick', {})
    } else if (accessible) {
      if (onAccessibilityTap) this.fire(item.node, 'onAccessibilityTap', {})
      else this.touch(item)
    }
    await this.moment()
  }

  async submit(item: Item) {
    this.fire(item.node, 'onSubmitEditing', {text: this.valueOf(item)})
    if (propsOf(item).submitBehavior !== 'submit') this.blur()
    await this.moment()
  }

  /** Returns the name of the current screen, also under a dialog or sheet. */
  screenName() {
    const names = this.items().flatMap(
      ({node}) => /^(.*?)-(?:.{21}|[0-9a-z]{8})$/s.exec(node.props.screenId ?? '')?.[1] ?? [],
    )
    return names.findLast(name => name.startsWith('/')) ?? ''
  }

  /** Presses Android's back button, or swipes from the left edge of an iPhone. */
  async back() {
    if (this.device.platform === 'android') this.device.app.tell('hardwareBackPress')
    else {
      const screen = this.items().findLast(({node}) => node.type === 'RNSScreen' || node.type === 'RNSModalScreen')
      if (!screen) throw new Error('There is nothing to go back from')
      // The waiting overlay receives the swipe.
      if (!screen.isReachable) return
      const {gestureEnabled, preventNativeDismiss} = propsOf(screen)
      if (gestureEnabled === false) throw new Error('This screen cannot be swiped away')
      this.fire(screen.node, preventNativeDismiss ? 'onNativeDismissCancelled' : 'onDismissed', {dismissCount: 1})
    }
    await this.moment()
  }

  /** Calls an event handler of a view. */
  fire(node: Node, handler: string, nativeEvent: object) {
    const handle = node.handle.stateNode?.canonical?.currentProps[handler]
    if (typeof handle !== 'function') return
    const nothing = () => {}
    const event = {
      nativeEvent,
      target: node.tag,
      currentTarget: node.tag,
      persist: nothing,
      stopPropagation: nothing,
      preventDefault: nothing,
    }
    this.device.guard(() => void (handle as (event: object) => unknown)(event))
  }
}

/** Returns the views of a notification, which the system shows over the app. */
function drawCard({identifier, content}: Notification): Item[] {
  const text = `${content.title ?? ''} ${content.body ?? ''}`
  const props = {role: 'button', accessibilityLabel: text, notification: identifier}
  const card: Item = {
    node: {tag: 0, type: 'Notification', props, handle: {}, children: []},
    children: [],
    isReachable: true,
  }
  const raw: Item = {...card, node: {...card.node, type: 'RCTRawText', props: {text}}}
  return [card, {...card, node: {...card.node, type: 'RCTText', props}, parent: card, children: [raw]}]
}
