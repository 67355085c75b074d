import {makeAutoObservable, observableRef} from 'mobx'
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {AppState, StyleSheet, Text, View, type GestureResponderEvent} from 'react-native'
import {Motion} from './motion/Motion'
import {navigation, openRoutes} from './navigation'
import {kitPaleBlueBorder, kitToastNavy, kitWhite} from './palette'
import {Picture} from './Picture'
import {countPresses, Tap} from './Tap'
import {bodyTextStyle14, mediumTextStyle} from './text'
import {TopLayer} from './overlays/TopLayer'
import type {OrvelToastType} from '@/values/enumerations'
import {rendered, type AnyText} from '@/values/records'

export type OrvelToastState = {
  message: AnyText
  type: OrvelToastType
  visible: boolean
  /** Has a close button and can be swiped away. */
  closable?: boolean
  /** Shown at the bottom, above the page's buttons, because the user needs the top of the page. */
  isLow?: boolean
}

/** The result of something that ended while the user was on another page. */
type Toast = {id: number; message: AnyText; type: OrvelToastType; open?: () => unknown}

const toastMs = 15_000
let count = 0

class ToastController {
  state: OrvelToastState | undefined = undefined
  /** Shown together with `state`, and not replaced by other messages. */
  toasts: Toast[] = []

  constructor() {
    makeAutoObservable(this, {toasts: observableRef}, {autoBind: true})
  }

  /** Shows a message for some seconds. The timer of an earlier toast hides a later one, too. */
  show(message: AnyText, type: OrvelToastType = 'success', seconds = 5, {isLow = false} = {}) {
    this.publish({message, type, isLow, visible: true})
    setTimeout(() => !this.state?.closable && this.hide(), seconds * 1000)
  }

  /** Shows a toast with a close button, which can also be swiped away. Timers of other toasts do not hide it. */
  showClosable(message: AnyText, type: OrvelToastType, seconds: number) {
    this.publish({message, type, visible: true, closable: true})
    const shown = this.state
    setTimeout(() => this.state === shown && this.hide(), seconds * 1000)
  }

  /** Shows a message that the user must not miss. A tap on it calls `open`. */
  tell(message: AnyText, type: OrvelToastType = 'success', open?: () => unknown) {
    const told = {id: count++, message, type, open}
    this.toasts = [...this.toasts, told]
    const end = () => {
      // The user has not seen the toast yet, so its time starts again.
      if (AppState.currentState === 'background') setTimeout(end, toastMs)
      else this.dismiss(told)
    }
    setTimeout(end, toastMs)
  }

  dismiss(told: Toast) {
    this.toasts = this.toasts.filter(one => one !== told)
  }

  /** Removes all toasts at sign-out, because they are not meant for the next user. */
  forget() {
    this.toasts = []
  }

  hide() {
    if (this.state?.visible) this.publish({...this.state, visible: false})
  }

  private publish(state: OrvelToastState) {
    this.state = state
  }
}

export const OrvelToastController = new ToastController()

const icons: Record<OrvelToastType, string> = {
  success: 'lib/assets/svg/check_circle.svg',
  info: 'lib/assets/svg/info_circle.svg',
  warning: 'lib/assets/svg/alert_triangle.svg',
  error: 'lib/assets/svg/error_circle.svg',
}

let pushedFrom = 0

/** Handles swiping a toast away to the side. */
const pushing = (onClose: () => void) => ({
  onStartShouldSetResponder: () => true,
  onResponderGrant({nativeEvent}: GestureResponderEvent) {
    pushedFrom = nativeEvent.pageX
  },
  onResponderRelease({nativeEvent}: GestureResponderEvent) {
    if (Math.abs(nativeEvent.pageX - pushedFrom) > 40) onClose()
  },
})

/** Minimum time of a message in milliseconds. Most successes are visible on the page, too. */
const readingMs = ({type}: OrvelToastState) => (type === 'success' ? 1000 : 3000)

/**
 * Calls `act` when the user opens another page, but not before `ms` milliseconds have passed. Dialogs and sheets leave the
 * page visible. A page that opens without a press belongs to the same step as the message. Returns a function that ends
 * this.
 */
function whenUserMovesOn(ms: number, act: () => void) {
  const pages = () =>
    openRoutes()
      .filter(({name}) => name !== 'dialog' && name !== 'sheet')
      .map(({key}) => key)
  const known = pages()
  const presses = countPresses()
  const shownAt = Date.now()
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = navigation.addListener('state', () => {
    const top = pages().at(-1)
    if (top && !known.includes(top) && countPresses() > presses) timer ??= setTimeout(act, shownAt + ms - Date.now())
  })
  return () => {
    stop()
    clearTimeout(timer)
  }
}

const away = {opacity: 0, y: -24}
const inPlace = {opacity: 1}
const glideMs = 200

/** Shows the toasts. The root view renders it above all screens. */
export const OrvelToastView = observer(function OrvelToastView() {
  const {state: toast, toasts, hide, dismiss} = OrvelToastController
  const [gone, setGone] = useState<OrvelToastState>()
  useEffect(() => {
    if (!toast || toast.visible) return
    const timer = setTimeout(() => setGone(toast), glideMs)
    return () => clearTimeout(timer)
  }, [toast])
  useEffect(() => (toast?.visible ? whenUserMovesOn(readingMs(toast), hide) : undefined), [toast, hide])
  const isShown = toast && toast !== gone
  if (!isShown && !toasts.length) return null
  return (
    <TopLayer>
      {!!toasts.length && (
        <View style={[styles.place, styles.letsTouch]}>
          {toasts.map(told => (
            <Motion key={told.id} frames={[away, inPlace]} ms={glideMs}>
              <Notice {...told} onClose={() => dismiss(told)} />
            </Motion>
          ))}
        </View>
      )}
      {isShown && (
        <View
          style={[
            styles.place,
            toast.isLow && styles.low,
            toast.closable && styles.letsTouch,
            !!toasts.length && styles.below,
          ]}
        >
          <Motion
            key={`${rendered(toast.message)} ${toast.visible}`}
            frames={toast.visible ? [away, inPlace] : [inPlace, away]}
            ms={glideMs}
          >
            <Notice {...toast} isSilent={!toast.visible} onClose={toast.closable ? hide : undefined} />
          </Motion>
        </View>
      )}
    </TopLayer>
  )
})

type NoticeProps = Pick<OrvelToastState, 'message' | 'type'> & {
  isSilent?: boolean
  open?: () => unknown
  onClose?: () => void
}

function Notice({message, type, isSilent, open, onClose}: NoticeProps) {
  const text = <Text style={[bodyTextStyle14(kitWhite), styles.message]}>{message}</Text>
  const follow = () => {
    onClose?.()
    open?.()
  }
  return (
    <View
      role={isSilent ? undefined : 'alert'}
      style={[styles.toast, !!onClose && styles.touched]}
      {...(onClose && pushing(onClose))}
    >
      <Picture
        name={icons[type] ?? icons.success}
        width={24}
        height={24}
        // The icon's own blue would be hard to see on navy.
        color={type === 'info' ? kitPaleBlueBorder : undefined}
      />
      {open ? (
        <Tap onPress={follow} style={styles.link}>
          {text}
          <Text style={mediumTextStyle(kitPaleBlueBorder)}>Ver</Text>
        </Tap>
      ) : (
        text
      )}
      {!!onClose && (
        <Tap onPress={onClose} label="Cerrar aviso" reach={10}>
          <Picture name="icon_close.svg" width={20} height={20} color={kitWhite} />
        </Tap>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  place: {paddingHorizontal: 16, paddingTop: 46, rowGap: 8, pointerEvents: 'none'},
  below: {paddingTop: 8},
  low: {flex: 1, justifyContent: 'flex-end', paddingBottom: 140},
  toast: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 13,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderRadius: 12,
    backgroundColor: kitToastNavy,
  },
  message: {flex: 1},
  link: {flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 8},
  /** Only the children accept touches. On phones `pointerEvents: 'none'` would disable them, too. */
  letsTouch: {pointerEvents: 'box-none'},
  touched: {pointerEvents: 'auto', userSelect: 'none'},
})
