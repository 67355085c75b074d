import {useNavigation} from '@react-navigation/native'
import {createContext, useContext, useEffect, useId, useRef, useState, type ReactNode} from 'react'
import {AccessibilityInfo, Platform} from 'react-native'

/** Milliseconds until a new page has slid in. The screen reader then reads it, and cuts off earlier announcements. */
const settleMs = 500
/** Milliseconds between two announcements of the same place, such as the amount of a running pump. */
const restMs = 3000

/** Announces a text after those that the screen reader has not finished yet. Android always does so. */
const announce = (text: string) => AccessibilityInfo.announceForAccessibilityWithOptions(text, {queue: true})

/** What screen readers know of a page. */
class SpokenPage {
  /** Texts of its headings, by id. The first one is the title. */
  readonly headings = new Map<string, string>()
  /** iOS reads a new page by itself, but not a title that appears later. Android reads neither. */
  private isSilent = Platform.OS === 'ios'
  private title = ''
  private timer: ReturnType<typeof setTimeout> | undefined
  private readonly openedAt = Date.now()

  constructor(readonly isFocused: () => boolean) {}

  /** Announces the title if it has changed. */
  readonly checkTitle = () => {
    if (Date.now() - this.openedAt > settleMs) this.isSilent = false
    clearTimeout(this.timer)
    this.timer = setTimeout(() => {
      const [title] = this.headings.values()
      if (!title || title === this.title || !this.isFocused()) return
      if (!this.isSilent) announce(title)
      this.title = title
    }, settleMs)
  }
}

const Page = createContext<SpokenPage | undefined>(undefined)

/** Surrounds a page, so that its announcements stop while another page covers it. */
export function SpokenPageProvider({children}: {children: ReactNode}) {
  const {isFocused, addListener} = useNavigation()
  const [page] = useState(() => new SpokenPage(isFocused))
  useEffect(() => addListener('focus', page.checkTitle), [addListener, page])
  return <Page value={page}>{children}</Page>
}

/**
 * Announces a text when it appears and when it changes, unless another page is in front. Of a text that changes often, only
 * the latest version is announced.
 */
export function Announcement({text}: {text: string}) {
  const page = useContext(Page)
  const restsUntil = useRef(0)
  useEffect(() => {
    if (!text) return
    const tell = () => {
      if (page?.isFocused() === false) return
      announce(text)
      restsUntil.current = Date.now() + restMs
    }
    const timer = setTimeout(tell, Math.max(settleMs, restsUntil.current - Date.now()))
    return () => clearTimeout(timer)
  }, [text, page])
  return null
}

/**
 * Announces a heading if it is the title of its page and has changed, for example when a checkout shows the result of the
 * payment.
 */
export function TitleAnnouncement({text}: {text: string}) {
  const page = useContext(Page)
  const id = useId()
  useEffect(() => {
    page?.headings.set(id, text)
    page?.checkTitle()
  }, [id, text, page])
  useEffect(() => () => void page?.headings.delete(id), [id, page])
  return null
}
