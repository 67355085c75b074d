import {makeAutoObservable, runInAction} from 'mobx'
import {log} from '@/platform/log'
import {latestOnly} from '@/values/latest'
import {pause} from '@/values/pause'

type Habits = {
  /** Minimum number of characters before the search starts. */
  letters?: number
  /** Milliseconds without typing before the search starts. */
  pauseMs?: number
}

/** Milliseconds before the user is told that the search is still running. */
const noticedMs = 600

/** A search while the user types. Only the response to the latest text counts. */
export class TextSearch<Found> {
  text = ''
  /** Results for `query`, the last text with a response. `undefined` while the text is too short. */
  found: Found | undefined = undefined
  query = ''
  /** The last search has failed. */
  hasFailed = false
  /** The response takes longer than `noticedMs`. */
  isWaiting = false
  private readonly latest = latestOnly()

  constructor(
    private readonly find: (text: string) => Found | Promise<Found>,
    private readonly habits: Habits = {},
  ) {
    makeAutoObservable<this, 'latest' | 'find' | 'habits'>(
      this,
      {latest: false, find: false, habits: false},
      {autoBind: true},
    )
  }

  get hasEnough() {
    return this.text.trim() !== '' && this.text.length >= (this.habits.letters ?? 1)
  }

  type(text: string) {
    this.text = text
    return this.search(this.habits.pauseMs ?? 400)
  }

  /** Called by the submit key: searches at once. */
  submit() {
    return this.search(0)
  }

  private async search(afterMs: number) {
    const {text, hasEnough} = this
    const answer = await this.latest(hasEnough ? pause(afterMs).then(() => this.ask(text)) : Promise.resolve({}))
    if (answer) runInAction(() => Object.assign(this, nothing, answer))
  }

  private async ask(text: string): Promise<Partial<TextSearch<Found>>> {
    if (text !== this.text) return {}
    const timer = setTimeout(() => runInAction(() => (this.isWaiting = text === this.text)), noticedMs)
    try {
      return {found: await this.find(text), query: text.trim()}
    } catch (error) {
      log.error('[TextSearch] ', error)
      return {hasFailed: true}
    } finally {
      clearTimeout(timer)
    }
  }
}

const nothing = {found: undefined, query: '', hasFailed: false, isWaiting: false}
