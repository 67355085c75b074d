import {hook} from '@/values/hook'
import {log} from './log'

/** In use, covered for a moment, or in the background. */
export type LifecycleState = 'resumed' | 'inactive' | 'paused'

/** Runs at each change, with the steps in the order in which they were added. */
export const afterLifecycleChange = hook<[LifecycleState]>(error =>
  log.error('[handleAppLifecycleState] error ', error),
)

/** Runs when the user returns after five minutes or more, on whatever page: its data may be old. */
export const afterAbsence = hook(error => log.error('[afterAbsence] error ', error))
const minAbsenceMs = 5 * 60_000

/** Runs when the user returns after a minute or more: meanwhile a full tank may have changed their points and month. */
export const afterShortAbsence = hook(error => log.error('[afterShortAbsence] error ', error))
const minShortAbsenceMs = 60_000

let leftAt = Infinity
let returnedAt = -Infinity

afterLifecycleChange.add(state => {
  if (state === 'paused') leftAt = Date.now()
  if (state !== 'resumed' || !isInBackground()) return
  const passedMs = Date.now() - leftAt
  // A negative time means that the phone's clock was set back: the real one is unknown.
  const absenceMs = passedMs < 0 ? Infinity : passedMs
  if (absenceMs >= minShortAbsenceMs) void afterShortAbsence.run()
  if (absenceMs >= minAbsenceMs) void afterAbsence.run()
  returnedAt = Date.now()
  leftAt = Infinity
})

export const isInBackground = () => leftAt !== Infinity

/**
 * Waits for so many milliseconds, or until the user returns to the app. Never ends while the app is in the background: phones
 * stop it there, but browsers don't, and all hidden tabs would go on sending requests.
 */
export const pauseWhileInUse = (ms: number): Promise<void> =>
  new Promise(resolve => {
    const end = () => {
      clearTimeout(timer)
      stop()
      resolve()
    }
    const stop = afterLifecycleChange.add(state => (state === 'resumed' ? end() : undefined))
    const timer = setTimeout(() => (isInBackground() ? undefined : end()), ms)
  })

/** Milliseconds. A phone that wakes up needs a moment to connect. */
const wakingMs = 5000

/**
 * Returns whether the user came back to the app so recently that a request may not have had a response yet. A time limit
 * that was reached in the background has to wait for it. `pauseMs` is the time between two requests.
 */
export const hasJustReturned = (pauseMs = 0) => Math.abs(Date.now() - returnedAt) < pauseMs + wakingMs

/** Called when the session ends or the user cancels the PIN: failed requests are not repeated any more. */
export function forgetReturn() {
  returnedAt = -Infinity
}
