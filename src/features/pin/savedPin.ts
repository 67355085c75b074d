import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {afterLifecycleChange, type LifecycleState} from '@/platform/lifecycle'
import {perUser} from '@/session/perUser'
import {SecurityStoreService} from '@/session/keys/securityStore'
import {deletePinSavedLocally} from '@/session/keys/sessionKeys'
import {hook} from '@/values/hook'

const kLastTimeWhenPinWasRequested = 'kLastTimeWhenPinWasRequested'
const tenMinutes = 10 * 60 * 1000

/** The PIN is no longer known, while somebody has the app in their hand. */
export const afterPinExpired = hook(error => log.error('[requestPin] error: ', error))

/** Keeps a PIN that the wallet has just accepted: for the next ten minutes, and for who unlocks by finger or face. */
export async function savePinLocally(pin: string): Promise<void> {
  await Promise.all([
    SecurityStoreService.keep('wallet_pin', getDeviceId(), pin),
    SecurityStoreService.keep('finger_wallet_pin', getDeviceId(), pin),
    preferences.write(kLastTimeWhenPinWasRequested, String(Date.now())),
  ])
  pinTimer().restart()
}

export async function getPinSavedLocally(): Promise<string | undefined> {
  if (await isExpired()) await deletePinSavedLocally()
  return (await SecurityStoreService.read('wallet_pin', getDeviceId())) || undefined
}

/** The PIN of who has typed it on the way here, not a while ago. */
export const getPinJustGiven = async () => ((await isExpired(6000)) ? undefined : getPinSavedLocally())

/** The PIN that finger or face release. */
export const getBiometricPin = () => SecurityStoreService.read('finger_wallet_pin', getDeviceId())

async function isExpired(limit = tenMinutes): Promise<boolean> {
  const lastTime = await preferences.read(kLastTimeWhenPinWasRequested)
  const elapsed = Date.now() - Number(lastTime ?? NaN)
  // An unknown time has passed as well when the phone's clock was set back.
  return !(elapsed >= 0 && elapsed < limit)
}

class PinTimer {
  private timer: ReturnType<typeof setTimeout> | undefined
  private isAppInUse = true
  private stopFollowing = afterLifecycleChange.add(state => this.follow(state))

  restart() {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => void this.expire(), tenMinutes)
  }

  dispose() {
    clearTimeout(this.timer)
    this.stopFollowing()
  }

  private async expire() {
    await deletePinSavedLocally()
    if (this.isAppInUse) await afterPinExpired.run()
  }

  /** Timers may have stood still in the background. Nobody is asked at once: the next wallet call does that. */
  private async follow(state: LifecycleState) {
    this.isAppInUse = state === 'resumed'
    if (!this.isAppInUse || !(await isExpired())) return
    clearTimeout(this.timer)
    await deletePinSavedLocally()
  }
}

const pinTimer = perUser(() => new PinTimer())
