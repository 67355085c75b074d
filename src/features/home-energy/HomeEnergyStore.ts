import {makeAutoObservable} from 'mobx'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {resultOf, type Answer} from '@/network/operation'
import {poll, type Poll} from '@/network/poll'
import {perUser} from '@/session/perUser'
import {getCurrentDayData, getLocations, type DayData} from './homeEnergyApi'
import {flowAnimationFor} from './readings'
import type {Site} from './siteRecords'

const freshMs = 5 * 60_000
/** Interval at which an open dashboard checks for due figures, so that failed requests are repeated soon. */
const everyMs = 30_000

type Failure = Exclude<Answer<DayData>, {kind: 'answer'}>

/** The user's homes, and the figures of the current one. */
export class HomeEnergyStore {
  readonly homes = new Loadable(async () => resultOf(await getLocations()))
  readonly figures: Loadable<DayData, Failure>
  /** Text of the alias field. */
  alias = ''
  private ticker: Poll | undefined
  /** Id of the home whose figures were requested last. */
  private figuresOf: string | null | undefined

  constructor() {
    this.figures = new Loadable(() => this.fetchFigures())
    const fixed = {homes: false, figures: false, ticker: false, figuresOf: false} as const
    makeAutoObservable<this, 'ticker' | 'figuresOf'>(this, fixed, {autoBind: true})
  }

  get locations(): Site[] | undefined {
    return this.homes.value
  }

  get day() {
    return this.figures.value
  }

  /** Reason of the last failed request for figures. */
  get failure() {
    return this.figures.reason
  }

  get currentLocation(): Site | undefined {
    return this.locations?.find(({isFavorite}) => isFavorite) ?? this.locations?.[0]
  }

  get flowAnimation() {
    return this.day && flowAnimationFor(this.day.flows)
  }

  typeAlias(alias: string) {
    this.alias = alias
  }

  /** Keeps the figures up to date until `stopRefresh`. */
  startRefresh() {
    this.stopRefresh()
    const refresh = async () => {
      await this.refreshIfDue()
      return 'again' as const
    }
    this.ticker = poll(refresh, {every: everyMs})
  }

  stopRefresh() {
    this.ticker?.stop()
  }

  async refreshIfDue() {
    if (!this.currentLocation) return
    if (this.currentLocation.id !== this.figuresOf) this.figures.forget()
    const {answeredAt, hasFailed, load} = this.figures
    const isFresh = !hasFailed && !!answeredAt && Date.now() - answeredAt.getTime() < freshMs
    if (!isFresh) await load()
  }

  private async fetchFigures(): Promise<DayData | Failed<Failure>> {
    this.figuresOf = this.currentLocation?.id
    const answer = await getCurrentDayData(this.figuresOf ?? '')
    return answer.kind === 'answer' ? answer.data : new Failed(answer)
  }

  dispose() {
    this.stopRefresh()
  }
}

export const homeEnergy = perUser(() => new HomeEnergyStore())
