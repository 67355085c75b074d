/** `await pause(500)` goes on half a second later. */
export const pause = (ms: number): Promise<void> => new Promise(resolve => setTimeout(resolve, ms))

/** Some time around `ms`: phones that have lost the same back end must not all come back to it at one moment. */
export const spread = (ms: number): number => ms * (0.5 + Math.random())

/** Until whoever uses the app leaves it some time, two seconds at most. */
export const whenIdle = (): Promise<void> =>
  new Promise(resolve => {
    if (typeof requestIdleCallback === 'function') requestIdleCallback(() => resolve(), {timeout: 2000})
    else setTimeout(resolve, 500)
  })

/** Until what has just been opened is on the screen, so that heavy work does not hold it up. */
export const untilDrawn = () =>
  Promise.race([new Promise<void>(drawn => requestAnimationFrame(() => setTimeout(drawn))), pause(200)])
