/*
 * Holds the two ends chosen for a bag and loads the prices between them. `places` supplies the
 * regions and communes, the choose methods replace an end and forget the prices, and
 * `requestRates` asks for them anew. The rule throughout is that prices belong to the ends chosen
 * at present.
 */
import {makeAutoObservable} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {resultOf} from '@/network/operation'
import {perUser} from '@/session/perUser'
import {
  fetchBagRate,
  fetchCourierCommunes,
  fetchCourierRegions,
  type CourierCommune,
  type CourierRegion,
  type ShipmentQuote,
} from '../quotesApi'

export type RateEnd = 'origin' | 'destination'
type Place = {region?: CourierRegion; commune?: CourierCommune}

/**
 * A function, so that each reset gets new objects: `choose` writes into the record.
 */
const nowhere = (): Record<RateEnd, Place> => ({origin: {}, destination: {}})

async function fetchPlaces() {
  const [regions, communes] = await Promise.all([fetchCourierRegions(), fetchCourierCommunes()])
  return regions && communes && {regions, communes}
}

/** The prices of sending a bag between two communes. */
export class RatesStore {
  readonly places = new Loadable(fetchPlaces)
  ends = nowhere()
  /** The prices between the two communes, for the small bag first. */
  readonly rates: Loadable<ShipmentQuote[]>

  constructor(private fetchRate = fetchBagRate) {
    this.rates = new Loadable(() => this.fetchRates())
    // The bound methods let components take them off the store by destructuring.
    makeAutoObservable<this, 'fetchRate'>(this, {places: false, rates: false, fetchRate: false}, {autoBind: true})
  }

  get regions(): CourierRegion[] {
    return this.places.value?.regions ?? []
  }

  /**
   * A commune's `code` is that of its region; `locationCode` tells the communes apart.
   */
  communesAt(end: RateEnd): CourierCommune[] {
    const {region} = this.ends[end]
    return (this.places.value?.communes ?? []).filter(({code}) => code === region?.code)
  }

  get areEndsKnown() {
    return !!this.ends.origin.commune && !!this.ends.destination.commune
  }

  /**
   * The new place has no commune, because the former one belonged to another region.
   */
  chooseRegion(end: RateEnd, region: CourierRegion) {
    if (region.code !== this.ends[end].region?.code) this.choose(end, {region})
  }

  chooseCommune(end: RateEnd, commune: CourierCommune) {
    const {region, commune: former} = this.ends[end]
    if (commune.locationCode !== former?.locationCode) this.choose(end, {region, commune})
  }

  private choose(end: RateEnd, place: Place) {
    this.ends[end] = place
    this.rates.forget()
  }

  /** Requests the prices once both communes are known. */
  async requestRates() {
    if (this.areEndsKnown) await this.rates.need()
  }

  private async fetchRates(): Promise<ShipmentQuote[] | undefined> {
    const [from, to] = [this.ends.origin.commune!.locationCode, this.ends.destination.commune!.locationCode]
    // `Promise.all` keeps the order of the sizes, whichever answer comes first.
    const answers = await Promise.all((['S', 'M'] as const).map(size => this.fetchRate(size, from, to)))
    const rates = answers.flatMap(answer => resultOf(answer) ?? [])
    // Both or nothing: if only the small bag has a price, the length is 1 and the result is
    // `undefined`.
    return rates.length === 2 ? rates : undefined
  }

  close() {
    this.ends = nowhere()
    this.rates.forget()
  }
}

export const courierRates = perUser(() => new RatesStore())
