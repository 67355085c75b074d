export type Poll = {stop(): void}

type Options = {
  /** Milliseconds from one answer to the next question. */
  every: number
  /** From one question to the next, however long its answer takes. */
  isSteady?: boolean
  /** Milliseconds to the first question; it comes at once when this is left out. */
  firstAfter?: number
  /** No more than this many questions. */
  times?: number
  /** No question after this many milliseconds. */
  within?: number
  /** Runs once when the limit is reached without an end. */
  onLimit?: () => void
}

/** What is left of a period since the last answer: whoever comes back after a while waits for nothing. */
export function restOf(ms: number, answeredAt = new Date()): number {
  const passed = Date.now() - answeredAt.getTime()
  // A clock that was set back says nothing.
  return passed < 0 ? ms : Math.max(0, ms - passed)
}

/**
 * Asks again and again, one question at a time, until `ask` says that it is done, a limit is reached, or the
 * screen or session that owns the poll stops it. `isStopped` tells a question that this has happened while it waited.
 */
export function poll(
  ask: (isStopped: () => boolean) => Promise<'again' | 'done'>,
  {every, isSteady = false, firstAfter, times = Infinity, within = Infinity, onLimit}: Options,
): Poll {
  const began = Date.now()
  let asked = 0
  let stopped = false
  let timer: ReturnType<typeof setTimeout> | undefined

  const next = async () => {
    if (stopped) return
    if (asked >= times || Date.now() - began >= within) {
      stopped = true
      return onLimit?.()
    }
    asked++
    const askedAt = Date.now()
    // A question that fails is no end: the next one may be answered.
    const verdict = await ask(() => stopped).catch(() => 'again' as const)
    if (stopped) return
    if (verdict === 'done') stopped = true
    else timer = setTimeout(() => void next(), isSteady ? Math.max(1, every - (Date.now() - askedAt)) : every)
  }
  if (firstAfter) timer = setTimeout(() => void next(), firstAfter)
  else void next()

  return {
    stop() {
      stopped = true
      clearTimeout(timer)
    },
  }
}
