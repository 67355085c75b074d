import {makeAutoObservable} from 'mobx'
import type {Mode} from '../../values/enumerations'
import {userDataState} from '../appState'
import {perUser} from '../perUser'
import type {PaymentMethod} from './paymentMethods'

const neverFavourite = '1970-01-01 00:00:00'

/** The favourite, that is the one made so last; else the first. */
export function preferredPaymentMethod(methods = userDataState.current.formasDePago): PaymentMethod | undefined {
  const favourite = methods.reduce<PaymentMethod | undefined>(
    (best, method) => (method.favouriteSince > (best?.favouriteSince ?? neverFavourite) ? method : best),
    undefined,
  )
  return favourite ?? methods[0]
}

export const latestFavouriteFirst = () =>
  [...userDataState.current.formasDePago].sort((one, other) => other.favouriteSince.localeCompare(one.favouriteSince))

/** Whether it is the one that was made the favourite last; two may share that moment. */
export function isFavouritePaymentMethod(
  {favouriteSince}: PaymentMethod,
  methods = userDataState.current.formasDePago,
) {
  return favouriteSince !== neverFavourite && methods.every(other => other.favouriteSince <= favouriteSince)
}

/** With what the person pays, and what the list of methods is open for. */
class PaymentSelectionState {
  mode: Mode = 'select'
  private chosen: PaymentMethod | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get method(): PaymentMethod | undefined {
    return this.chosen ?? preferredPaymentMethod()
  }

  choose(method: PaymentMethod | undefined) {
    this.chosen = method
  }

  setMode(mode: PaymentSelectionState['mode']) {
    this.mode = mode
  }
}

export const paymentSelection = perUser(() => new PaymentSelectionState())

/** After a method was added, removed or made the favourite. */
export function setUserPaymentMethods(methods: PaymentMethod[]) {
  userDataState.setPaymentMethods(methods)
  paymentSelection().choose(preferredPaymentMethod())
}
