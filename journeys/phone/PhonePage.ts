/*
 * Presents a simulated phone through the part of Playwright's page interface that journeys call.
 * Searches start from one root locator over the hand's items, while touches, typing and waiting go
 * through the hand, and starts, permissions, routes and events through the device. The constructor
 * ties page, hand and device together, so a device serves the page built on it last. Waits for
 * network events subscribe to the device's emitter and must begin before the action that causes
 * the event.
 */
import {appLink} from '../appLink'
import {Device, type Platform} from './Device'
import {Hand} from './Hand'
import {fitsExpected, PhoneLocator, type Expected} from './PhoneLocator'

type Exchange = {url(): string; postData(): string | null}

/**
 * Returns a function that throws only when called, so the page can be built with members that a
 * phone lacks and a journey fails just at the point where it uses one.
 */
const notOn = (what: string) => () => {
  throw new Error(`A phone has no ${what}: mark the journey`)
}

/** A page that the app has opened in the phone's browser. */
class OutsidePage {
  readonly _apiName = 'Page'
  constructor(private readonly address: string) {}
  context = () => ({_options: {}})
  mainFrame = () => ({
    // Answers at once without polling, because the address is fixed when the page is made. One
    // fitting text among the expected ones is enough.
    _expect: async (_what: string, {expectedText}: Expected) => ({
      matches: expectedText!.some(wanted => fitsExpected(this.address, wanted)),
      received: {value: this.address},
    }),
  })
  close = async () => {}
}

/** Gives journeys a phone with the interface of Playwright's `Page`. */
export class PhonePage {
  readonly _apiName = 'Page'
  readonly hand: Hand
  private readonly all: PhoneLocator

  constructor(readonly device: Device) {
    this.hand = new Hand(device)
    this.hand.page = this
    device.hand = this.hand
    // Passes a function instead of a list, so that the locator can read the screen as it is when
    // it searches.
    this.all = new PhoneLocator(this.hand, '', () => this.hand.items())
  }

  /**
   * Field initialisers run before the constructor's body, when `all` and `hand` are still
   * undefined. These functions therefore read them when called, not when created.
   */
  getByRole: PhoneLocator['getByRole'] = (...wanted) => this.all.getByRole(...wanted)
  getByText: PhoneLocator['getByText'] = (...wanted) => this.all.getByText(...wanted)
  getByLabel: PhoneLocator['getByLabel'] = (...wanted) => this.all.getByLabel(...wanted)
  getByPlaceholder: PhoneLocator['getByPlaceholder'] = (...wanted) => this.all.getByPlaceholder(...wanted)

  /** Opens the app by a link, or by its icon for the path "/". */
  async goto(address: string) {
    const {pathname, search} = new URL(address)
    this.device.start(this.linkTo(pathname + search))
  }

  /**
   * Only the bare "/" means a start without a link; "/?a=1" still becomes one.
   */
  linkTo = (path: string) => (path === '/' ? undefined : appLink(path))

  /**
   * Starts without a link, so a reload doesn't return to the address given to `goto`.
   */
  reload = async () => this.device.start()
  goBack = async () => this.hand.back()
  waitForTimeout = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

  keyboard = {
    type: async (text: string) => {
      // Waits for focus first, because a tap may focus its field only later. The text then goes in
      // as one piece, not key by key.
      const field = await this.hand.until(() => this.hand.focusedField(), 'No field is being typed into')
      this.hand.insert(field, text)
      await this.hand.moment()
    },
    press: notOn('keyboard'),
  }

  /**
   * The finger's last position, changed in place by `move` and read by `drag`, so press and
   * release happen wherever the last move ended.
   */
  private readonly at = {x: 0, y: 0}
  mouse = {
    click: () => this.hand.tapBeside(),
    move: async (x: number, y: number, {steps = 1} = {}) => {
      // Copies the start because `at` changes in each step; measuring from the changing position
      // would distort the path. From x = 0 to 100 in 4 steps the finger passes 25, 50, 75 and 100.
      const from = {...this.at}
      for (let step = 1; step <= steps; step++) {
        this.at.x = from.x + ((x - from.x) * step) / steps
        this.at.y = from.y + ((y - from.y) * step) / steps
        // Without a press the finger only changes its position, so a journey can move to its
        // starting point before anything receives a touch.
        if (this.isDown) this.drag('topTouchMove')
        await this.hand.moment()
      }
    },
    down: async () => {
      this.isDown = true
      this.drag('topTouchStart')
    },
    up: async () => {
      this.isDown = false
      this.drag('topTouchEnd')
    },
  }

  private isDown = false
  private drag(event: 'topTouchStart' | 'topTouchMove' | 'topTouchEnd') {
    if (!this.hand.held) throw new Error('A phone has no mouse: take hold of something by its boundingBox first')
    this.hand.drag(this.hand.held, event, this.at.x, this.at.y)
  }

  context() {
    // The methods below have the returned object as their `this`, so they reach the device through
    // this constant.
    const {device} = this
    return {
      // Pages outside the app need no network here.
      route: async () => {},
      // Suits events that carry an address as a plain string, which becomes the page's fixed
      // address.
      waitForEvent: async (event: string) => new OutsidePage((await this.waitForEvent(event)) as string),
      // Journeys use this only to switch the phone's location off.
      newCDPSession: async () => ({send: async () => void (device.place = undefined)}),
      _options: {},
      async grantPermissions(names: string[]) {
        for (const name of names) device.permissions.add(name)
        // Sets a default place only if there is none, so a place set before the permission is
        // kept.
        if (names.includes('geolocation')) device.place ??= {latitude: -33.4263, longitude: -70.6165}
      },
      async setGeolocation(place: {latitude: number; longitude: number}) {
        device.place = place
      },
    }
  }

  mainFrame = () => ({_expect: (_what: string, expected: Expected) => this.expectAddress(expected)})

  /** Compares the expected address with the screen's name, with which the addresses of the browser end. */
  private async expectAddress({expectedText, isNot, timeout}: Expected) {
    // Built anew on each call, so the wait below follows the app from screen to screen. A screen
    // named "chat" gives the backend's address followed by "/-chat".
    const address = () => `${this.device.backend}/-${this.hand.screenName()}`
    // With `isNot` true, the wait ends once none of the expected texts fits.
    const fitsNow = () => expectedText!.some(wanted => fitsExpected(address(), wanted)) !== isNot
    const isGood = await this.hand.until(fitsNow, '', timeout).catch(() => false)
    // Playwright's negated assertions pass when `matches` is false, so a successful wait reports
    // the opposite of `isNot`, and a failed one `isNot` itself.
    return {matches: isGood ? !isNot : isNot, received: {value: address()}, timedOut: !isGood}
  }

  /** Touches a button as the second half of a double tap. */
  tapAgain = (name: RegExp) => this.hand.tapAgain(this.getByRole('button', {name}))

  /** Waits until the app has announced this text. */
  async hear(text: string) {
    // Texts announced before this call count too. The wait keeps looking at this same array, so
    // the device must append to it and not replace it.
    const {announced} = this.device
    const isAnnounced = () => announced.some(said => said.includes(text))
    await this.hand.until(isAnnounced, `"${text}" was not announced`)
  }

  secrets = async () => this.device.databases.secrets()
  forgetSecrets = async (kind: string) => this.device.databases.forgetSecrets(kind)

  async addLocatorHandler(locator: PhoneLocator, handle: () => Promise<unknown>) {
    this.hand.unwanted.push({locator, handle})
  }

  /** Phones have no forward button. */
  goForward = async () => null

  waitForRequest = (wanted: (request: Exchange) => boolean) => this.waitFor('request', wanted)
  waitForResponse = (wanted: RegExp | ((answer: Exchange) => boolean)) =>
    this.waitFor('response', wanted instanceof RegExp ? (answer: Exchange) => wanted.test(answer.url()) : wanted)
  waitForEvent = (event: string) => this.waitFor(event, () => true)

  private waitFor(event: string, wanted: (value: Exchange) => boolean) {
    // Subscribes at once, before the caller awaits the promise, but misses earlier events. There
    // is no time limit: if no event fits, the promise stays pending and the listener stays
    // attached.
    return new Promise(resolve => {
      const hear = (value: Exchange) => {
        if (!wanted(value)) return
        this.device.events.off(event, hear)
        resolve(value)
      }
      this.device.events.on(event, hear)
    })
  }

  async route(address: string, handle: (route: object) => Promise<void>) {
    const pattern = address.replace(/[.+?^${}()|[\]\\]/g, '\\$&').replace(/\*+/g, '.*')
    this.device.routes.push({fits: new RegExp(`^${pattern}$`), handle})
  }

  on(event: string, tell: (error: Error) => void) {
    // Other events are ignored, and a second listener replaces the first.
    if (event === 'pageerror') this.device.onError = tell
  }

  close() {
    this.device.dispose()
  }
}

export type {Platform}
