import {makeAutoObservable, runInAction} from 'mobx'
import {log} from '@/platform/log'
import {latestOnly} from '@/values/latest'
import {pause} from '@/values/pause'

type Habits = {
  /** Nobody is asked for less. */
  letters?: number
  /** Nor before somebody who types has paused this long. */
  pauseMs?: number
}

/** Nobody needs to be told of a shorter wait. */
const noticedMs = 600

/** What somebody looks for while they type. Only the answer to their last text counts. */
export class TextSearch<Found> {
  text = ''
  /** What fits `query`, the last text that has been answered; nothing as long as too little is typed. */
  found: Found | undefined = undefined
  query = ''
  /** Nobody could be asked. */
  hasFailed = false
  /** The answer takes its time. */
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

  /** With the keyboard's key: at once. */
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
