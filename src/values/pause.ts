export const pause = (ms: number): Promise<void> => new Promise(resolve => setTimeout(resolve, ms))

/** Returns how many milliseconds are left of a pause that began with the last response. */
export function restOf(ms: number, answeredAt = new Date()): number {
  const passed = Date.now() - answeredAt.getTime()
  // The phone's clock may have been set back.
  return passed < 0 ? ms : Math.max(0, ms - passed)
}

/**
 * Returns a random time between half and one and a half times `ms`, so that phones that lost the same back end do not
 * all reconnect at once.
 */
export const spread = (ms: number): number => ms * (0.5 + Math.random())

/** Resolves when the app is idle, after two seconds at most. */
export const whenIdle = (): Promise<void> =>
  new Promise(resolve => {
    if (typeof requestIdleCallback === 'function') requestIdleCallback(() => resolve(), {timeout: 2000})
    else setTimeout(resolve, 500)
  })

/** Resolves when the page that has just been opened is on the screen, so that heavy work does not delay it. */
export const untilDrawn = () =>
  Promise.race([new Promise<void>(drawn => requestAnimationFrame(() => setTimeout(drawn))), pause(200)])
