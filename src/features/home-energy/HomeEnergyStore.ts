import {makeAutoObservable, runInAction} from 'mobx'
import {resultOf, type Answer} from '../../network/operation'
import {poll, type Poll} from '../../network/poll'
import {perUser} from '../../session/perUser'
import {getCurrentDayData, getLocations, type DayData} from './homeEnergyApi'
import {flowAnimationFor} from './readings'
import type {Site} from './siteRecords'

const refreshMs = 5 * 60 * 1000

/** The person's homes, and what the devices of the current one tell. */
export class HomeEnergyStore {
  /** Nothing before the first answer. */
  locations: Site[] | undefined = undefined
  /** They could not be loaded, and none are known from before. */
  areLocationsMissing = false
  /** The last figures that came; they stay when newer ones do not. */
  day: DayData | undefined = undefined
  /** Why they do not. */
  failure: Exclude<Answer<DayData>, {kind: 'answer'}> | undefined = undefined
  lastRequestAt: Date | undefined = undefined
  /** What the person last typed as the name of a home. */
  alias = ''
  private ticker: Poll | undefined

  constructor() {
    makeAutoObservable<this, 'ticker'>(this, {ticker: false}, {autoBind: true})
  }

  get currentLocation(): Site | undefined {
    return this.locations?.find(({isFavorite}) => isFavorite) ?? this.locations?.[0]
  }

  get flowAnimation() {
    return this.day && flowAnimationFor(this.day.flows)
  }

  setLocations(locations: Site[]) {
    this.locations = locations
  }

  typeAlias(alias: string) {
    this.alias = alias
  }

  async loadLocations() {
    this.areLocationsMissing = false
    const data = await this.refreshLocations()
    if (!data) runInAction(() => (this.areLocationsMissing = !this.locations))
  }

  /** A home that is known does not vanish with the connection. */
  async refreshLocations(): Promise<Site[] | undefined> {
    const data = resultOf(await getLocations())
    if (data) this.setLocations(data)
    return data
  }

  /** As long as somebody looks at the figures. */
  startRefresh() {
    this.stopRefresh()
    const refresh = async () => {
      await this.refreshIfDue()
      return 'again' as const
    }
    this.ticker = poll(refresh, {every: refreshMs})
  }

  stopRefresh() {
    this.ticker?.stop()
  }

  async refreshIfDue() {
    const now = new Date()
    const isFresh = this.lastRequestAt && now.getTime() - this.lastRequestAt.getTime() < refreshMs
    if (!this.currentLocation || (this.day && isFresh)) return
    this.lastRequestAt = now
    const answer = await getCurrentDayData(this.currentLocation.id ?? '')
    runInAction(() => {
      this.failure = answer.kind === 'answer' ? undefined : answer
      if (answer.kind === 'answer') this.day = answer.data
    })
  }

  dispose() {
    this.stopRefresh()
  }
}

export const homeEnergy = perUser(() => new HomeEnergyStore())
