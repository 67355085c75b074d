import {makeAutoObservable, observableRef, runInAction} from 'mobx'
import {log} from '@/platform/log'

export type Fetch<T> = () => Promise<T | undefined | false>

/**
 * Something that has to be fetched. What is known of it stays while it is fetched anew, and when that fails; of several
 * questions the latest counts. `Loaded` draws it.
 */
export class Loadable<T> {
  /** Nothing before the first answer. */
  value: T | undefined = undefined
  /** When the value was so. */
  answeredAt: Date | undefined = undefined
  isLoading = false
  /** Nothing came of the last question: the value may be old. */
  hasFailed = false
  private running: Promise<boolean> | undefined = undefined
  private asked = 0
  private changes = 0

  /** `fetch` gives nothing, or false, when it fails. */
  constructor(private readonly fetch: Fetch<T>) {
    makeAutoObservable<this, 'fetch' | 'running' | 'asked' | 'changes'>(
      this,
      {value: observableRef, answeredAt: observableRef, fetch: false, running: false, asked: false, changes: false},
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
    if (mine !== this.asked) return true
    // What has changed meanwhile may not be in it.
    if (answer && changes !== this.changes) return this.askUntilAnswered()
    runInAction(() => {
      this.isLoading = false
      this.hasFailed = !answer
      if (answer) this.keep(answer.value)
    })
    return !!answer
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
    this.asked++
    this.value = this.answeredAt = undefined
    this.isLoading = this.hasFailed = false
  }

  private async ask(): Promise<{value: T} | undefined> {
    try {
      const value = await this.fetch()
      return value === undefined || value === false ? undefined : {value}
    } catch (error) {
      log.error('[Loadable] ', error)
      return undefined
    }
  }

  private keep(value: T, at = new Date()) {
    this.value = value
    this.answeredAt = at
  }
}
