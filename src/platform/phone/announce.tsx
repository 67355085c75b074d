import {useNavigation} from '@react-navigation/native'
import {
  createContext,
  useContext,
  useEffect,
  useId,
  useState,
  type ComponentRef,
  type ReactNode,
  type RefObject,
} from 'react'
import {AccessibilityInfo, Platform, type View} from 'react-native'
import {useEffectEvent} from '../useEffectEvent'

/** Milliseconds until a new page has slid in. The screen reader then reads it, and cuts off earlier announcements. */
const settleMs = 500
/** Milliseconds between two announcements of the same place, such as the amount of a running pump. */
const restMs = 3000

/** Announces a text after those that the screen reader has not finished yet. Android always does so. */
const announce = (text: string) => AccessibilityInfo.announceForAccessibilityWithOptions(text, {queue: true})

type Element = ComponentRef<typeof View>
type Place = RefObject<Element | null>

/** `Node.TEXT_NODE`, which React Native does not define. */
const textNode = 3

/** Returns the texts inside an element. They stand on separate lines, so that the screen reader pauses between them. */
function textOf(element: Element | null | undefined): string {
  const children = Array.from(element?.childNodes ?? [])
  if (children.some(({nodeType}) => nodeType === textNode)) return element!.textContent ?? ''
  const texts = children.map(child => textOf(child as Element))
  return texts.filter(Boolean).join('\n')
}

/** Announces a text that changes. Of several changes in a short time it only announces the last one. */
class Announcer {
  private text = ''
  private timer: ReturnType<typeof setTimeout> | undefined
  private restsUntil = 0
  private read: () => string | undefined = () => undefined

  constructor(
    private readonly tell = announce,
    private readonly rest = restMs,
  ) {}

  /** To be called whenever the text may have changed. `read` returns `undefined` while the user can't see the text. */
  check(read: () => string | undefined) {
    this.read = read
    this.timer ??= setTimeout(() => this.compare(), Math.max(settleMs, this.restsUntil - Date.now()))
  }

  private compare() {
    this.timer = undefined
    const text = this.read()
    if (text === undefined || text === this.text) return
    this.text = text
    if (!text) return
    this.tell(text)
    this.restsUntil = Date.now() + this.rest
  }

  stop() {
    clearTimeout(this.timer)
    this.timer = undefined
  }
}

/** Announces the title of one page. */
class SpokenPage {
  /** The headings of the page by id. The first one is the title. */
  private readonly headings = new Map<string, Place>()
  private readonly openedAt = Date.now()
  /** The title that iOS has read by itself when the page opened. iOS reads no later titles, and Android none at all. */
  private readByPhone: string | undefined
  private readonly announcer = new Announcer(text => this.tell(text), 0)

  constructor(
    readonly isFocused: () => boolean,
    readonly onFocus: (look: () => void) => () => void,
  ) {}

  /** Returns a function that removes the heading. The next one may become the title. */
  add(id: string, place: Place) {
    this.headings.set(id, place)
    return () => {
      this.headings.delete(id)
      this.checkTitle()
    }
  }

  readonly checkTitle = () => {
    if (Platform.OS === 'ios' && Date.now() - this.openedAt <= settleMs) this.readByPhone ||= this.title
    this.announcer.check(() => (this.isFocused() ? this.title : undefined))
  }

  private get title() {
    const [first] = this.headings.values()
    return textOf(first?.current)
  }

  private tell(title: string) {
    if (title !== this.readByPhone) announce(title)
    this.readByPhone = undefined
  }
}

const Page = createContext<SpokenPage | undefined>(undefined)

/** Surrounds a page and announces its title, except while another page covers it. */
export function SpokenPageProvider({children}: {children: ReactNode}) {
  const {isFocused, addListener} = useNavigation()
  const [page] = useState(() => new SpokenPage(isFocused, look => addListener('focus', look)))
  return <Page value={page}>{children}</Page>
}

type Spoken = {role?: string; 'aria-label'?: string}

/**
 * Announces the texts of an element when they appear and when they change. A heading is only announced if it is the
 * title of its page and has changed, for example when a checkout shows the result of the payment.
 */
export function useAnnouncement(place: Place, {role, 'aria-label': label}: Spoken) {
  const page = useContext(Page)
  const id = useId()
  const [announcer] = useState(() => new Announcer())
  const isHeading = role === 'heading'
  useEffect(() => (isHeading ? page?.add(id, place) : undefined), [isHeading, id, place, page])
  useEffect(() => () => announcer.stop(), [announcer])
  const check = useEffectEvent(() => {
    if (isHeading) page?.checkTitle()
    else announcer.check(() => (page?.isFocused() === false ? undefined : (label ?? textOf(place.current))))
  })
  useEffect(() => check())
  // Another page may have covered the text before it could be announced.
  useEffect(() => page?.onFocus(check), [page])
}
