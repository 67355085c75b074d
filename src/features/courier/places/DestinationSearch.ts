import {makeAutoObservable, runInAction} from 'mobx'
import {suggestPlaces, type PlacePrediction} from '../../../platform/mapPlaces'
import {log} from '../../../platform/log'
import {latestOnly} from '../../../values/latest'

/** An address, or something near which a point is looked for. */
export type DeliveryType = 'address' | 'nimboPoint'

const leastLetters = 3
const restMs = 400

const isStreet = ({description = '', types}: PlacePrediction) =>
  description.split(',').length > 2 && types.some(type => ['street_address', 'route', 'geocode'].includes(type))

/** What somebody may mean who types an address or the name of a place. */
export class DestinationSearch {
  text = ''
  /** Nothing before the first answer. */
  found: PlacePrediction[] | undefined = undefined
  isSearching = false

  private latest = latestOnly()
  private timer?: ReturnType<typeof setTimeout>

  constructor(
    readonly kind: DeliveryType,
    private suggest = suggestPlaces,
  ) {
    makeAutoObservable<this, 'latest' | 'timer' | 'suggest'>(
      this,
      {kind: false, latest: false, timer: false, suggest: false},
      {autoBind: true},
    )
  }

  type(text: string) {
    clearTimeout(this.timer)
    this.text = text
    this.isSearching = text.trim().length >= leastLetters
    if (this.isSearching) this.timer = setTimeout(() => void this.search(), restMs)
    // An answer that is still on its way belongs to another text.
    else void this.latest(Promise.resolve())
    if (!this.isSearching) this.found = undefined
  }

  private async search() {
    const types = this.kind === 'address' ? ['address'] : ['geocode', 'establishment']
    const answer = this.suggest(this.text, {types, country: 'cl'}).catch((error: unknown) => {
      log.error('Error en el request Google Autocomplete. Error=> ', error)
      return []
    })
    const places = await this.latest(answer)
    if (!places) return
    runInAction(() => {
      this.found = this.kind === 'address' ? places.filter(isStreet) : places
      this.isSearching = false
    })
  }

  stop() {
    clearTimeout(this.timer)
  }
}
