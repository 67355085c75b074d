import {makeAutoObservable} from 'mobx'
import {userDataState} from '../../session/appState'
import {perUser} from '../../session/perUser'
import type {HomeNotificationType} from '../../values/enumerations'
import type {Car, Debt, Debts, ParkingUser} from './parkingApi'

/** What the person has in parking; every parking screen reads it. */
class ParkingHome {
  user: ParkingUser | undefined = undefined
  debts: Debt[] = []
  debtTotal = 0
  hasDebt = false
  private selectedId = ''

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get selectedCar(): Car | undefined {
    return this.user?.cars.find(({id}) => id === this.selectedId)
  }

  /** With what parking is paid for, as long as the person still has it. */
  get paymentMethod() {
    return userDataState.current.formasDePago.find(({code}) => code === this.user?.paymentMethodId)
  }

  get monthSpend(): number {
    const now = new Date()
    const isThisMonth = (day: Date) => day.getMonth() === now.getMonth() && day.getFullYear() === now.getFullYear()
    return (this.user?.movements ?? []).reduce((sum, {amount, paidAt}) => sum + (isThisMonth(paidAt) ? amount : 0), 0)
  }

  /** What the parking home says first. */
  get notice(): HomeNotificationType {
    if (this.hasDebt) return 'debt'
    if (!this.user?.cars.length && !this.user?.paymentMethodId) return 'neitherCarOrPaymentMethod'
    if (!this.paymentMethod) return 'noPaymentMethod'
    return this.user.cars.some(({stay}) => stay) ? 'discount' : 'empty'
  }

  /** Whatever could not be asked counts as no debt. */
  setDebts(answer: Debts | undefined) {
    this.hasDebt = answer?.codigo_respuesta === 2
    this.debts = (this.hasDebt && answer?.deudas) || []
    this.debtTotal = (this.hasDebt && answer?.monto_total) || 0
  }

  setUser(user: ParkingUser) {
    this.user = user
  }

  forgetPaymentMethod() {
    if (this.user) this.user = {...this.user, paymentMethodId: ''}
  }

  /** Without an answer nobody knows of any car whether it is still there. */
  setStays(parked: Car[] = []) {
    if (!this.user) return
    const cars = this.user.cars.map(car => {
      const stay = parked.find(({id}) => id === car.id)?.stay
      return {...car, stay: stay ?? car.stay, isParked: !!stay}
    })
    this.user = {...this.user, cars}
  }

  selectCar(id: string) {
    this.selectedId = id
  }
}

export const parkingHome = perUser(() => new ParkingHome())
