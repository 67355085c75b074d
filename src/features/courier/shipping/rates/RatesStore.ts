import {makeAutoObservable, runInAction} from 'mobx'
import {showAlert} from '../../../../design/dialogs'
import {resultOf} from '../../../../network/operation'
import {perUser} from '../../../../session/perUser'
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

const tellProblem = (title: string) =>
  showAlert({kind: 'error', title, message: 'Intente nuevamente en otro momento', primaryLabel: 'Aceptar'})

const nowhere = (): Record<RateEnd, Place> => ({origin: {}, destination: {}})

/** What sending a bag costs from one commune to another. */
export class RatesStore {
  regions: CourierRegion[] = []
  communes: CourierCommune[] = []
  ends = nowhere()
  /** The small bag first. */
  rates: ShipmentQuote[] = []
  private lastAsked = ''

  constructor(private fetchRate = fetchBagRate) {
    makeAutoObservable<this, 'fetchRate'>(this, {fetchRate: false}, {autoBind: true})
  }

  async load() {
    const regions = await fetchCourierRegions()
    if (!regions) await tellProblem('Error consiguiendo lista de regiones')
    const communes = await fetchCourierCommunes()
    if (!communes) await tellProblem('Error consiguiendo lista de comunas')
    runInAction(() => {
      this.regions = regions ?? this.regions
      this.communes = communes ?? this.communes
    })
  }

  communesAt(end: RateEnd): CourierCommune[] {
    const {region} = this.ends[end]
    return region ? this.communes.filter(({code}) => code === region.code) : []
  }

  chooseRegion(end: RateEnd, region: CourierRegion) {
    if (region.code === this.ends[end].region?.code) return
    this.ends[end] = {region}
    this.rates = []
    this.lastAsked = ''
  }

  chooseCommune(end: RateEnd, commune: CourierCommune) {
    this.ends[end].commune = commune
  }

  /** Once both ends are known; the same two are not asked for twice in a row. */
  async requestRates() {
    const [from, to] = [this.ends.origin.commune?.locationCode, this.ends.destination.commune?.locationCode]
    const asked = `${from} ${to}`
    if (!from || !to || asked === this.lastAsked) return
    this.lastAsked = asked
    const small = resultOf(await this.fetchRate('S', from, to))
    const medium = small && resultOf(await this.fetchRate('M', from, to))
    runInAction(() => (this.rates = medium ? [small, medium] : []))
    if (this.rates.length) return
    this.lastAsked = ''
    await tellProblem('Error consiguiendo tarifa de envío')
  }

  close() {
    this.ends = nowhere()
    this.rates = []
    this.lastAsked = ''
  }
}

export const courierRates = perUser(() => new RatesStore())
