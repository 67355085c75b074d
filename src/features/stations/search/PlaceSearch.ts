import {makeAutoObservable, runInAction} from 'mobx'
import {TextSearch} from '@/design/fields/TextSearch'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {pageInFront} from '@/design/pageHandle'
import {log} from '@/platform/log'
import {findPlace, suggestPlaces, type PlacePrediction} from '@/platform/mapPlaces'
import type {Place} from '@/platform/position'
import {showMapUnavailableAlert} from '../mapAlert'
import {insertHistory, searchHistory, type RecentSearch} from '../data'

/** Letters from which on suggestions are requested. */
const usualLetters = 3
const fewRecent = 3

type Services = {
  suggest: (text: string) => Promise<PlacePrediction[]>
  find: (chosen: PlacePrediction) => Promise<Place | undefined>
  recent: (from: Place, filter?: string) => Promise<RecentSearch[]>
  remember: (address: string, place: Place) => Promise<void>
}

const services: Services = {
  suggest: text => suggestPlaces(text, {types: ['geocode', 'establishment'], country: 'cl'}),
  find: async ({placeId}) => (placeId ? findPlace(placeId) : undefined),
  recent: searchHistory,
  remember: insertHistory,
}

export type FoundPlace = Place & {description: string}

/** Search for a place, with suggestions and earlier searches. */
export class PlaceSearch {
  readonly suggestions: TextSearch<PlacePrediction[]>
  recent: RecentSearch[] = []
  showsAllRecent = false

  /** `from` is the user's location, for the distances of earlier places. */
  constructor(
    private from: Place,
    private places = services,
    private enoughLetters = usualLetters,
  ) {
    this.suggestions = new TextSearch(places.suggest, {letters: enoughLetters})
    makeAutoObservable<this, 'from' | 'places' | 'enoughLetters'>(
      this,
      {suggestions: false, from: false, places: false, enoughLetters: false},
      {autoBind: true},
    )
    void this.loadRecent()
  }

  get text() {
    return this.suggestions.text
  }

  /** Earlier searches, newest first. While the user types, only the nearest few that match. */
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
    if (!text) this.showsAllRecent = false
    return Promise.all([this.suggestions.type(text), this.loadRecent()])
  }

  /** Searches at once when the user submits. Returns `leave` after a failure, of which the user was told. */
  async submit(): Promise<'stay' | 'leave'> {
    const page = pageInFront()
    await this.suggestions.submit()
    if (!this.suggestions.hasFailed) return 'stay'
    if (await page.isBackInFront()) await tellFailure()
    await this.type('')
    return 'leave'
  }

  private async loadRecent() {
    if (this.text.trim() && this.text.length < this.enoughLetters) return
    const {text} = this
    const recent = await this.places.recent(this.from, text.trim())
    if (text === this.text) runInAction(() => (this.recent = recent))
  }

  /**
   * Requests the location of a suggestion, if necessary on a loading page with this title. Returns `undefined` after a
   * failure, of which the user is told, and when they have gone back meanwhile.
   */
  async select(chosen: PlacePrediction, title: string): Promise<FoundPlace | undefined> {
    const fetched = await fetchOnPage(() => this.find(chosen), title)
    if (fetched?.answer) return this.remember(chosen.description ?? '', fetched.answer)
    if (fetched) await tellFailure()
    return undefined
  }

  private async find(chosen: PlacePrediction): Promise<Place | undefined> {
    try {
      return await this.places.find(chosen)
    } catch (error) {
      log.error('Error in Google Autocomplete request. Error=> ', error)
      return undefined
    }
  }

  /** Earlier searches are stored with their location, so that no request is needed. */
  repeat({address, latitude, longitude}: RecentSearch): FoundPlace {
    return this.remember(address, {latitude, longitude})
  }

  private remember(address: string, place: Place): FoundPlace {
    void this.places.remember(address, place)
    return {...place, description: address}
  }
}

const tellFailure = () => showMapUnavailableAlert('No es posible realizar la búsqueda', 'Por favor inténtalo más tarde')
