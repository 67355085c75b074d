import {makeAutoObservable} from 'mobx'
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View, type GestureResponderEvent} from 'react-native'
import {Motion} from './motion/Motion'
import {kitPaleBlueBorder, kitToastNavy, kitWhite} from './palette'
import {Picture} from './Picture'
import {Tap} from './Tap'
import {bodyTextStyle14} from './text'
import {TopLayer} from './overlays/TopLayer'
import type {OrvelToastType} from '../values/enumerations'

export type OrvelToastState = {
  message: string
  type: OrvelToastType
  visible: boolean
  /** The person may close it before its time. */
  closable?: boolean
  /** Near the bottom, above the page's buttons: there is something at the top that the person needs now. */
  isLow?: boolean
}

class ToastController {
  state: OrvelToastState | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** Shows a message for a while. The end of an earlier toast's time hides a later one too. */
  show(message: string, type: OrvelToastType = 'success', seconds = 5, {isLow = false} = {}) {
    this.publish({message, type, isLow, visible: true})
    setTimeout(() => this.publish({message, type, isLow, visible: false}), seconds * 1000)
  }

  /** The same with a cross, also to be pushed aside, and never cut short by another one's time. */
  showClosable(message: string, type: OrvelToastType, seconds: number) {
    this.publish({message, type, visible: true, closable: true})
    const shown = this.state
    setTimeout(() => this.state === shown && this.hide(), seconds * 1000)
  }

  hide() {
    if (this.state) this.publish({...this.state, visible: false})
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

/** A finger that goes sideways takes the notice along. */
const pushing = {
  onStartShouldSetResponder: () => true,
  onResponderGrant({nativeEvent}: GestureResponderEvent) {
    pushedFrom = nativeEvent.pageX
  },
  onResponderRelease({nativeEvent}: GestureResponderEvent) {
    if (Math.abs(nativeEvent.pageX - pushedFrom) > 40) OrvelToastController.hide()
  },
}

const away = {opacity: 0, y: -24}
const inPlace = {opacity: 1}
const glideMs = 200

/** The root view lays it over every screen. */
export const OrvelToastView = observer(function OrvelToastView() {
  const toast = OrvelToastController.state
  const [gone, setGone] = useState<OrvelToastState>()
  useEffect(() => {
    if (!toast || toast.visible) return
    const timer = setTimeout(() => setGone(toast), glideMs)
    return () => clearTimeout(timer)
  }, [toast])
  if (!toast || toast === gone) return null
  return (
    <TopLayer>
      <View style={[styles.place, toast.isLow && styles.low, toast.closable && styles.letsTouch]}>
        <Motion
          key={`${toast.message} ${toast.visible}`}
          frames={toast.visible ? [away, inPlace] : [inPlace, away]}
          ms={glideMs}
        >
          <View
            role={toast.visible ? 'alert' : undefined}
            style={[styles.toast, toast.closable && styles.touched]}
            {...(toast.closable && pushing)}
          >
            <Picture
              name={icons[toast.type] ?? icons.success}
              width={24}
              height={24}
              // Its own blue would be lost on the navy.
              color={toast.type === 'info' ? kitPaleBlueBorder : undefined}
            />
            <Text style={[bodyTextStyle14(kitWhite), styles.message]}>{toast.message}</Text>
            {toast.closable && (
              <Tap onPress={OrvelToastController.hide} label="Cerrar aviso" reach={10}>
                <Picture name="icon_close.svg" width={20} height={20} color={kitWhite} />
              </Tap>
            )}
          </View>
        </Motion>
      </View>
    </TopLayer>
  )
})

const styles = StyleSheet.create({
  place: {paddingHorizontal: 16, paddingTop: 46, pointerEvents: 'none'},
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
  /** On phones nothing inside takes a touch that its surroundings refuse. */
  letsTouch: {pointerEvents: 'box-none'},
  touched: {pointerEvents: 'auto', userSelect: 'none'},
})
