import {userDataState} from '../appState'
import {unknownList} from '../userData'
import {canPay, type Payee, type PaymentMethod} from './paymentMethods'

/** Returns whether the user has no payment method; `false` while the list is not known. */
export function hasNoPaymentMethod(): boolean {
  const {formasDePago} = userDataState.current
  return !formasDePago.length && formasDePago !== unknownList
}

const neverFavourite = '1970-01-01 00:00:00'

/** Returns the method that became the favourite last, otherwise the first one. */
export function preferredPaymentMethod(methods = userDataState.current.formasDePago): PaymentMethod | undefined {
  const favourite = methods.reduce<PaymentMethod | undefined>(
    (best, method) => (method.favouriteSince > (best?.favouriteSince ?? neverFavourite) ? method : best),
    undefined,
  )
  return favourite ?? methods[0]
}

/** Returns the preferred method among those that can pay the payee now; if none can, among all. */
export const preferredFor = (payee: Payee, methods = userDataState.current.formasDePago) =>
  preferredPaymentMethod(methods.filter(method => canPay(payee, method))) ?? preferredPaymentMethod(methods)

export const latestFavouriteFirst = () =>
  [...userDataState.current.formasDePago].sort((one, other) => other.favouriteSince.localeCompare(one.favouriteSince))

/** Returns whether this method became the favourite last. Two methods may have the same time. */
export function isFavouritePaymentMethod(
  {favouriteSince}: PaymentMethod,
  methods = userDataState.current.formasDePago,
) {
  return favouriteSince > neverFavourite && methods.every(other => other.favouriteSince <= favouriteSince)
}

/**
 * Returns the method for a purchase: the one that the user chose, or saw when the page opened, even if a newer list would
 * propose another. A card that has been removed stays visible but can't pay, so that the user chooses again.
 */
export function heldPaymentMethod(
  chosen: PaymentMethod | undefined,
  methods = userDataState.current.formasDePago,
  propose: (methods: PaymentMethod[]) => PaymentMethod | undefined = preferredPaymentMethod,
): PaymentMethod | undefined {
  if (!chosen) return propose(methods)
  return methods.find(({code}) => code === chosen.code) ?? {...chosen, kind: 'unknown'}
}
