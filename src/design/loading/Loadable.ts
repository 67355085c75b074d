import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {hasJustReturned, isInBackground} from '@/platform/lifecycle'
import {log} from '@/platform/log'
import {pause} from '@/values/pause'

export type Fetch<T, Reason = unknown> = () => Promise<T | undefined | false | Failed<Reason>>

/** Returned by `fetch` when it fails for a known reason. */
export class Failed<Reason> {
  constructor(readonly reason: Reason) {}
}

/** Milliseconds between the first two requests of a phone that has just woken up. */
const wakingPauseMs = 1000

/**
 * A value that is loaded from the back end. The last known value stays while it is loaded again, and when that fails.
 * An older response never replaces a newer one. `Loaded` renders the value.
 */
export class Loadable<T, Reason = unknown> {
  /** `undefined` before the first response. */
  value: T | undefined = undefined
  /** Time at which the value was current. */
  answeredAt: Date | undefined = undefined
  isLoading = false
  /** The last request has failed, so the value may be old. */
  hasFailed = false
  /** Reason of the failure, if `fetch` returned one. */
  reason: Reason | undefined = undefined
  private running: Promise<boolean> | undefined = undefined
  private asked = 0
  /** Number of the latest request with a response. */
  private answered = 0
  private changes = 0

  /** `fetch` fails by returning `undefined`, `false` or `new Failed(reason)`, or by throwing. */
  constructor(private readonly fetch: Fetch<T, Reason>) {
    makeAutoObservable<this, 'fetch' | 'running' | 'asked' | 'answered' | 'changes'>(
      this,
      {
        value: observableRef,
        answeredAt: observableRef,
        reason: observableRef,
        fetch: false,
        running: false,
        asked: false,
        answered: false,
        changes: false,
      },
      {autoBind: true},
    )
  }

  /** Loads the value. Returns `false` on failure, which callers may ignore: the page shows it itself. */
  load(): Promise<boolean> {
    this.running = this.askUntilAnswered()
    return this.running
  }

  /** Loads the value and returns it, or `undefined` on failure. Used as `look` of `makeChange`. */
  async latest(): Promise<T | undefined> {
    return (await this.load()) ? this.value : undefined
  }

  /** Loads the value only if it is unknown and no request is running. Returns `false` on failure. */
  async need(): Promise<boolean> {
    if (this.value !== undefined) return true
    return this.isLoading ? this.running! : this.load()
  }

  private async askUntilAnswered(): Promise<boolean> {
    const mine = ++this.asked
    const {changes} = this
    this.isLoading = true
    const answer = await this.askWhenConnected(mine)
    const isLatest = mine === this.asked
    const hasChanged = changes !== this.changes
    const isFailed = answer instanceof Failed
    // The response may be older than a change that was made meanwhile.
    if (isLatest && hasChanged && !isFailed) return this.askUntilAnswered()
    if (!isLatest && (hasChanged || isFailed)) return this.running ?? true
    runInAction(() => {
      if (isLatest) {
        this.isLoading = false
        this.hasFailed = isFailed
        this.reason = isFailed ? answer.reason : undefined
      }
      // Uses this response even while a later request is running, because that one may fail.
      if (!isFailed && mine > this.answered) {
        this.answered = mine
        this.keep(answer.value)
      }
    })
    return !isFailed
  }

  /**
   * Sets the value after a change by the user, or from another response. Pass `at` if the value
   * was current at an earlier time.
   */
  set(value: T, at?: Date) {
    this.changes++
    this.keep(value, at)
  }

  /** Marks the value as old until the next response, because it lacks a change that was made. */
  outdate() {
    this.hasFailed = true
  }

  /** Drops the value and running requests, when another month, user or place has been selected. */
  forget() {
    this.answered = ++this.asked
    this.running = undefined
    this.value = this.answeredAt = undefined
    this.isLoading = this.hasFailed = false
    this.reason = undefined
  }

  /** A phone that wakes up needs a moment to connect, and may report a failure before it reports the user's return. */
  private async askWhenConnected(mine: number) {
    let answer = await this.ask()
    // Pauses grow, because the service may be overloaded, and all users who return repeat their requests.
    let pauseMs = wakingPauseMs
    while (answer instanceof Failed && !answer.reason && (isInBackground() || hasJustReturned())) {
      await pause(pauseMs)
      // Another request has replaced this one, or the session has ended.
      if (mine !== this.asked || !hasJustReturned(pauseMs)) break
      answer = await this.ask()
      pauseMs *= 2
    }
    return answer
  }

  private async ask(): Promise<{value: T} | Failed<Reason | undefined>> {
    try {
      const value = await this.fetch()
      if (value instanceof Failed) return value
      return value === undefined || value === false ? new Failed(undefined) : {value}
    } catch (error) {
      log.error('[Loadable] ', error)
      return new Failed(undefined)
    }
  }

  private keep(value: T, at = new Date()) {
    this.value = value
    this.answeredAt = at
  }
}
