import {WalletSessionCredentials} from '@/network/wallet/credentials'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {afterLifecycleChange, type LifecycleState} from '@/platform/lifecycle'
import {perUser} from '@/session/perUser'
import {SecurityStoreService} from '@/session/keys/securityStore'
import {deletePinSavedLocally, notePinLength} from '@/session/keys/sessionKeys'
import {settleIdentityCheck} from '@/session/keys/walletSession'
import {hook} from '@/values/hook'

const kLastTimeWhenPinWasRequested = 'kLastTimeWhenPinWasRequested'
const tenMinutes = 10 * 60 * 1000

/** Runs when the stored PIN expires while the app is in the foreground. */
export const afterPinExpired = hook(error => log.error('[requestPin] error: ', error))

/**
 * Stores a PIN that the wallet has just accepted: for ten minutes, and longer for users who unlock by fingerprint or
 * face.
 */
export async function savePinLocally(pin: string): Promise<void> {
  WalletSessionCredentials.isPinNew = false
  await Promise.all([
    SecurityStoreService.keep('wallet_pin', getDeviceId(), pin),
    SecurityStoreService.keep('finger_wallet_pin', getDeviceId(), pin),
    notePinLength(pin.length),
    preferences.write(kLastTimeWhenPinWasRequested, String(Date.now())),
  ])
  pinTimer().restart()
}

export async function getPinSavedLocally(): Promise<string | undefined> {
  if (await isExpired()) await deletePinSavedLocally()
  return (await SecurityStoreService.read('wallet_pin', getDeviceId())) || undefined
}

/**
 * Returns whether requests that the user does not expect can be sent without asking for the PIN. If a new PIN has become
 * valid meanwhile, the user has to type that one first.
 */
export async function hasSavedPin(): Promise<boolean> {
  // Right away, because a visible balance has to be hidden.
  if (!(await getPinSavedLocally())) return false
  await settleIdentityCheck()
  return !!(await getPinSavedLocally())
}

/** Returns the PIN only when it was typed within the last seconds. */
export const getPinJustGiven = async () => ((await isExpired(6000)) ? undefined : getPinSavedLocally())

/** Returns the PIN that is kept for fingerprint and face. */
export const getBiometricPin = () => SecurityStoreService.read('finger_wallet_pin', getDeviceId())

/** Called when the wallet has refused that PIN: sent again, it would use up the user's attempts. */
export const deleteBiometricPin = () => SecurityStoreService.delete('finger_wallet_pin')

async function isExpired(limit = tenMinutes): Promise<boolean> {
  const lastTime = await preferences.read(kLastTimeWhenPinWasRequested)
  const elapsed = Date.now() - Number(lastTime ?? NaN)
  // A negative time means that the phone's clock was set back: the real one is unknown.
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

  /**
   * Deletes an expired PIN when the user returns, because timers may have been paused in the background. The user is
   * not asked for it at once, but at the next request to the wallet.
   */
  private async follow(state: LifecycleState) {
    this.isAppInUse = state === 'resumed'
    if (!this.isAppInUse || !(await isExpired())) return
    clearTimeout(this.timer)
    await deletePinSavedLocally()
  }
}

const pinTimer = perUser(() => new PinTimer())
