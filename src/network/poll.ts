import {hasJustReturned, isInBackground, pauseWhileInUse} from '@/platform/lifecycle'

export type Poll = {stop(): void}

type Options = {
  /** Milliseconds between a response and the next request. */
  every: number
  /** `every` counts from one request to the next, however long the response takes. */
  isSteady?: boolean
  /** Milliseconds before the first request, which is sent at once by default. */
  firstAfter?: number
  /** Maximum number of requests. */
  times?: number
  /** No request is sent after this many milliseconds. */
  within?: number
  /** Called once when a limit is reached. If that happens in the background, the poll first asks again on return. */
  onLimit?: () => void
}

/**
 * Sends one request after the other until `ask` returns "done", a limit is reached, or the owner of the poll stops it.
 * Sends none while the app is in the background, and the next one as soon as the user returns.
 * Inside `ask`, `isStopped` returns whether the poll was stopped.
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
    if (isInBackground()) await pauseWhileInUse(0)
    if (stopped) return
    const isOver = asked >= times || Date.now() - began >= within
    if (isOver && !hasJustReturned(every)) {
      stopped = true
      return onLimit?.()
    }
    asked++
    const askedAt = Date.now()
    // A failed request does not end the poll.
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
