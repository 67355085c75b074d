import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {log} from '@/platform/log'

export type Fetch<T, Reason = unknown> = () => Promise<T | undefined | false | Failed<Reason>>

/** Nothing came, and this is why. */
export class Failed<Reason> {
  constructor(readonly reason: Reason) {}
}

/**
 * Something that has to be fetched. What is known of it stays while it is fetched anew, and when that fails; of several
 * questions the latest counts. `Loaded` draws it.
 */
export class Loadable<T, Reason = unknown> {
  /** Nothing before the first answer. */
  value: T | undefined = undefined
  /** When the value was so. */
  answeredAt: Date | undefined = undefined
  isLoading = false
  /** Nothing came of the last question: the value may be old. */
  hasFailed = false
  /** Why, where `fetch` tells it. */
  reason: Reason | undefined = undefined
  private running: Promise<boolean> | undefined = undefined
  private asked = 0
  /** The latest question whose answer is known. */
  private answered = 0
  private changes = 0

  /** `fetch` gives nothing, false, or `new Failed(reason)` when it fails. */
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

  /** False when nothing came. Nobody needs to be told: the page says so where it stands. */
  load(): Promise<boolean> {
    this.running = this.askUntilAnswered()
    return this.running
  }

  /** What a new answer tells, or nothing when none came: `look` of a change. */
  async latest(): Promise<T | undefined> {
    return (await this.load()) ? this.value : undefined
  }

  /** Waits until something is known, and asks only where nobody has asked yet. False when nothing came. */
  async need(): Promise<boolean> {
    if (this.value !== undefined) return true
    return this.isLoading ? this.running! : this.load()
  }

  private async askUntilAnswered(): Promise<boolean> {
    const mine = ++this.asked
    const {changes} = this
    this.isLoading = true
    const answer = await this.ask()
    const isLatest = mine === this.asked
    const hasChanged = changes !== this.changes
    const isFailed = answer instanceof Failed
    // What has changed meanwhile may not be in it.
    if (isLatest && hasChanged && !isFailed) return this.askUntilAnswered()
    if (!isLatest && (hasChanged || isFailed)) return this.running ?? true
    runInAction(() => {
      if (isLatest) {
        this.isLoading = false
        this.hasFailed = isFailed
        this.reason = isFailed ? answer.reason : undefined
      }
      // Also while a later question takes long: that one may bring nothing.
      if (!isFailed && mine > this.answered) {
        this.answered = mine
        this.keep(answer.value)
      }
    })
    return !isFailed
  }

  /** Takes over what the person has changed, or what another answer has told; `at` when that is older than now. */
  set(value: T, at?: Date) {
    this.changes++
    this.keep(value, at)
  }

  /** Something has happened that the value does not show: until the next answer it says that it is old. */
  outdate() {
    this.hasFailed = true
  }

  /** Another month, person or place was chosen: what is known is not of that one. */
  forget() {
    this.answered = ++this.asked
    this.running = undefined
    this.value = this.answeredAt = undefined
    this.isLoading = this.hasFailed = false
    this.reason = undefined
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
