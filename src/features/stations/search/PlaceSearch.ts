import {makeAutoObservable, runInAction} from 'mobx'
import {TextSearch} from '@/design/fields/TextSearch'
import {log} from '@/platform/log'
import {findPlace, suggestPlaces, type PlacePrediction} from '@/platform/mapPlaces'
import type {Place} from '@/platform/position'
import {showMapUnavailableAlert} from '../mapAlert'
import {insertHistory, searchHistory, type RecentSearch} from '../data'

/** As many letters say enough. */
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

/** Looks for a place to see the stations around it. */
export class PlaceSearch {
  readonly suggestions: TextSearch<PlacePrediction[]>
  recent: RecentSearch[] = []
  showsAllRecent = false

  /** `from` is where the person is; nobody sees how far old places are without it. */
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
    if (!text) this.showsAllRecent = false
    return Promise.all([this.suggestions.type(text), this.loadRecent()])
  }

  /** With the keyboard's key: at once. After a failure, of which the person is told, there is nothing left to do here. */
  async submit(): Promise<'stay' | 'leave'> {
    await this.suggestions.submit()
    if (!this.suggestions.hasFailed) return 'stay'
    await tellFailure()
    await this.type('')
    return 'leave'
  }

  private async loadRecent() {
    if (this.text.trim() && this.text.length < this.enoughLetters) return
    const {text} = this
    const recent = await this.places.recent(this.from, text.trim())
    if (text === this.text) runInAction(() => (this.recent = recent))
  }

  /** Where a suggestion lies; nothing when that could not be found out. */
  async select(chosen: PlacePrediction): Promise<FoundPlace | undefined> {
    let place: Place | undefined
    try {
      place = await this.places.find(chosen)
    } catch (error) {
      log.error('Error in Google Autocomplete request. Error=> ', error)
    }
    if (place) return this.remember(chosen.description ?? '', place)
    await tellFailure()
    return undefined
  }

  /** What was looked for before needs nobody to be found again. */
  repeat({address, latitude, longitude}: RecentSearch): FoundPlace {
    return this.remember(address, {latitude, longitude})
  }

  private remember(address: string, place: Place): FoundPlace {
    void this.places.remember(address, place)
    return {...place, description: address}
  }
}

const tellFailure = () => showMapUnavailableAlert('No es posible realizar la búsqueda', 'Por favor inténtalo más tarde')
