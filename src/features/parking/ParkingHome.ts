import {makeAutoObservable, runInAction} from 'mobx'
import {Loadable} from '@/design/loading/Loadable'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {perUser} from '@/session/perUser'
import type {HomeNotificationType} from '@/values/enumerations'
import {latestOnly} from '@/values/latest'
import {sumOf} from '@/values/sumOf'
import {
  fetchActiveStays,
  fetchParkingDebts,
  fetchParkingUser,
  type Car,
  type Debt,
  type Debts,
  type MallAccess,
  type Newcomer,
  type ParkingUser,
} from './parkingApi'

/** The user's parking data, shared by all parking screens. */
class ParkingHome {
  readonly account: Loadable<ParkingUser | Newcomer>
  tab: 'cars' | 'movements' = 'cars'
  /** The cars that are in a car park; `undefined` until the active stays are loaded. */
  private parked: Car[] | undefined = undefined
  /** Loaded separately. After a failure the debts are unknown, which does not mean that there are none. */
  readonly owed = new Loadable<Debts>(() => fetchParkingDebts())
  /** The user's payment methods could not be loaded: the one for parking may be missing from the known ones. */
  private lacksMethods = false
  private latest = latestOnly()

  constructor() {
    this.account = new Loadable(() => this.fetch())
    makeAutoObservable<this, 'latest'>(this, {account: false, owed: false, latest: false}, {autoBind: true})
  }

  /** `undefined` for a new user. */
  get user(): ParkingUser | undefined {
    const {parked, lacksMethods} = this
    const {value} = this.account
    if (!value || !('cars' in value)) return undefined
    const cars = value.cars.map(car => {
      if (!parked) return car
      const stay = parked.find(({id}) => id === car.id)?.stay
      return {...car, stay: stay ?? car.stay, isParked: !!stay}
    })
    const {paymentMethodId: id} = value
    return {...value, cars, paymentMethodId: lacksMethods && id && !findMethod(id) ? undefined : id}
  }

  /** `undefined` until the back end has said whether there are debts. */
  get hasDebts(): boolean | undefined {
    return this.owed.value && this.owed.value.codigo_respuesta === 2
  }

  /** Also empty when the back end says that there are debts, but does not list them. */
  get debts(): Debt[] {
    return this.hasDebts ? (this.owed.value?.deudas ?? []) : []
  }

  get debtTotal(): number | undefined {
    const {debts, owed} = this
    return owed.value?.monto_total || (debts.length ? sumOf(debts.map(({monto}) => monto)) : undefined)
  }

  /** Returns `undefined` once the car was deleted, here or on another phone. */
  findCar(plate: string): Car | undefined {
    return this.user?.cars.find(({id}) => id === plate)
  }

  /** The payment method for parking, as long as the user still has it. */
  get paymentMethod() {
    return findMethod(this.user?.paymentMethodId)
  }

  /** Pesos that the user has paid this month. `undefined` when some payments could not be read. */
  get monthSpend(): number | undefined {
    const {movements, lacksMovements} = this.user ?? {}
    if (!movements || lacksMovements) return undefined
    const now = new Date()
    const isThisMonth = (day: Date) => day.getMonth() === now.getMonth() && day.getFullYear() === now.getFullYear()
    return sumOf(movements.filter(({paidAt}) => isThisMonth(paidAt)).map(({amount}) => amount))
  }

  /** Decides the notice at the top of the home screen. */
  get notice(): HomeNotificationType {
    if (this.hasDebts) return 'debt'
    const {cars = [], paymentMethodId} = this.user ?? {}
    if (!cars.length && paymentMethodId === '') return 'neitherCarOrPaymentMethod'
    if (!this.paymentMethod && paymentMethodId !== undefined) return 'noPaymentMethod'
    return cars.some(({stay}) => stay) ? 'discount' : 'empty'
  }

  /** Takes a paid debt off the known ones, because the next response may fail. */
  settle(paid: Debt) {
    const deudas = this.owed.value?.deudas?.filter(debt => !isSameStay(debt, paid))
    if (deudas) this.owed.set({codigo_respuesta: deudas.length ? 2 : 1, deudas, monto_total: undefined})
  }

  showTab(tab: ParkingHome['tab']) {
    this.tab = tab
  }

  /** Called without an id when it is unknown which payment method parking charges. */
  setPaymentMethod(paymentMethodId?: string) {
    this.change(user => ({...user, paymentMethodId}))
  }

  /** Stores permissions that polling has found. */
  setAccess(plate: string, settled: MallAccess[]) {
    const latest = (access: MallAccess) => settled.find(({key}) => key === access.key) ?? access
    this.changeCar(plate, car => ({...car, access: car.access.map(latest)}))
  }

  renameCar(plate: string, alias: string) {
    this.changeCar(plate, car => ({...car, alias}))
  }

  removeCar(plate: string) {
    this.change(user => ({...user, cars: user.cars.filter(({id}) => id !== plate)}))
  }

  private async fetch(): Promise<ParkingUser | Newcomer | undefined> {
    const [hasPaymentMethods, user] = await Promise.all([fetchPaymentMethods(), fetchParkingUser(), this.owed.load()])
    runInAction(() => (this.lacksMethods = !hasPaymentMethods))
    if (user && 'cars' in user) void this.askParked(user)
    return user
  }

  /** Requests which cars are in a car park. If that fails, no car counts as parked. */
  private async askParked({cars}: ParkingUser) {
    const asking = cars.some(({isParked}) => isParked) ? fetchActiveStays() : Promise.resolve([])
    const parked = await this.latest(asking.then(cars => cars ?? []))
    if (parked) runInAction(() => (this.parked = parked))
  }

  private changeCar(plate: string, change: (car: Car) => Car) {
    this.change(user => ({...user, cars: user.cars.map(car => (car.id === plate ? change(car) : car))}))
  }

  private change(change: (user: ParkingUser) => ParkingUser) {
    const {value} = this.account
    if (value && 'cars' in value) this.account.set(change(value))
  }
}

/** Returns whether two responses mean the same debt. */
export const isSameStay = (one: Debt, other: Debt) =>
  one.tipo === other.tipo && one.fechaSalida.getTime() === other.fechaSalida.getTime()

const findMethod = (id: string | undefined) => userDataState.current.formasDePago.find(({code}) => code === id)

export const parkingHome = perUser(() => new ParkingHome())
