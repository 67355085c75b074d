import {makeAutoObservable, runInAction} from 'mobx'
import {log} from '../../../platform/log'
import {findPlace, suggestPlaces, type PlacePrediction} from '../../../platform/mapPlaces'
import type {Place} from '../../../platform/position'
import {latestOnly} from '../../../values/latest'
import {pause} from '../../../values/pause'
import {showMapUnavailableAlert} from '../mapAlert'
import {insertHistory, searchHistory, type RecentSearch} from '../data'

/** Until somebody who types has paused this long, nobody is asked. */
const typingMs = 400
/** As many letters say enough. */
const usualLetters = 3
const fewRecent = 3
/** Nobody needs to be told of a shorter wait. */
const noticedMs = 600

type Services = {
  suggest: (text: string) => Promise<PlacePrediction[]>
  find: (address: string) => Promise<Place | undefined>
  recent: (from: Place, filter?: string) => Promise<RecentSearch[]>
  remember: (address: string, place: Place) => Promise<void>
}

async function findAddress(address: string) {
  const [first] = await suggestPlaces(address)
  return first?.placeId ? findPlace(first.placeId) : undefined
}

const services: Services = {
  suggest: text => suggestPlaces(text, {types: ['geocode', 'establishment'], country: 'cl'}),
  find: findAddress,
  recent: searchHistory,
  remember: insertHistory,
}

/** Looks for a place to see the stations around it. */
export class PlaceSearch {
  text = ''
  /** Nothing before somebody has been asked. */
  suggestions: PlacePrediction[] | undefined = undefined
  /** Nobody could be asked. */
  hasFailed = false
  /** The answer takes its time. */
  isWaiting = false
  recent: RecentSearch[] = []
  showsAllRecent = false
  private latest = latestOnly()

  /** `from` is where the person is; nobody sees how far old places are without it. */
  constructor(
    private from: Place,
    private places = services,
    private enoughLetters = usualLetters,
  ) {
    makeAutoObservable<this, 'latest' | 'from' | 'places' | 'enoughLetters'>(
      this,
      {latest: false, from: false, places: false, enoughLetters: false},
      {autoBind: true},
    )
    void this.loadRecent()
  }

  private get hasEnough() {
    return this.text.trim() !== '' && this.text.length >= this.enoughLetters
  }

  /** All that fit, the newest first; while somebody types, the nearest few. */
  get shownRecent(): RecentSearch[] {
    if (this.text.length >= this.enoughLetters) {
      if (this.recent.length <= fewRecent) return this.recent
      return [...this.recent].sort((one, other) => one.distance - other.distance).slice(0, fewRecent)
    }
    return this.showsAllRecent ? this.recent : this.recent.slice(0, fewRecent)
  }

  get hasMoreRecent() {
    return this.text.length < this.enoughLetters && this.recent.length > fewRecent
  }

  toggleRecent() {
    this.showsAllRecent = !this.showsAllRecent
  }

  type(text: string) {
    this.text = text
    return Promise.all([this.suggest(typingMs), this.loadRecent()])
  }

  /** With the keyboard's key: at once. After a failure, of which the person is told, there is nothing left to do here. */
  async submit(): Promise<'stay' | 'leave'> {
    if (!(await this.suggest(0))) return 'stay'
    await tellFailure()
    await this.clear()
    return 'leave'
  }

  clear() {
    this.text = ''
    this.showsAllRecent = false
    this.suggestions = undefined
    return Promise.all([this.suggest(0), this.loadRecent()])
  }

  /** Gives the error after a failure. */
  private async suggest(afterMs: number): Promise<unknown> {
    const {text} = this
    const found = await this.latest(
      pause(afterMs).then(async () => {
        if (!this.hasEnough || text !== this.text) return {suggestions: undefined}
        const timer = setTimeout(() => runInAction(() => (this.isWaiting = text === this.text)), noticedMs)
        try {
          return {suggestions: await this.places.suggest(text)}
        } catch (error) {
          log.error('Error en el request Google Autocomplete. Error=> ', error)
          return {suggestions: undefined, error}
        } finally {
          clearTimeout(timer)
        }
      }),
    )
    if (found) {
      const {suggestions} = found
      runInAction(() => Object.assign(this, {suggestions, hasFailed: 'error' in found, isWaiting: false}))
    }
    return found && 'error' in found ? found.error : undefined
  }

  private async loadRecent() {
    if (this.text.trim() && this.text.length < this.enoughLetters) return
    const {text} = this
    const recent = await this.places.recent(this.from, text.trim())
    if (text === this.text) runInAction(() => (this.recent = recent))
  }

  /** Where the chosen address lies; nothing when that could not be found out. */
  async select(address: string): Promise<(Place & {description: string}) | undefined> {
    let place: Place | undefined
    try {
      place = await this.places.find(address)
    } catch (error) {
      log.error('Error in Google Autocomplete request. Error=> ', error)
    }
    if (!place) {
      await tellFailure()
      return undefined
    }
    void this.places.remember(address, place)
    return {...place, description: address}
  }
}

const tellFailure = () => showMapUnavailableAlert('No es posible realizar la búsqueda', 'Por favor inténtalo más tarde')
