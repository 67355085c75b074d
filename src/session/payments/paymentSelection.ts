import {userDataState} from '../appState'
import {unknownList} from '../userData'
import {canPay, type Payee, type PaymentMethod} from './paymentMethods'

/** Returns whether the user has no payment method; `false` while the list is not known. */
export function hasNoPaymentMethod(): boolean {
  const {formasDePago} = userDataState.current
  return !formasDePago.length && formasDePago !== unknownList
}

const neverFavourite = '1970-01-01 00:00:00'

/** The favourite, that is the one made so last; else the first. */
export function preferredPaymentMethod(methods = userDataState.current.formasDePago): PaymentMethod | undefined {
  const favourite = methods.reduce<PaymentMethod | undefined>(
    (best, method) => (method.favouriteSince > (best?.favouriteSince ?? neverFavourite) ? method : best),
    undefined,
  )
  return favourite ?? methods[0]
}

/** The same for a purchase: one that can't pay it now is only chosen where no other can either. */
export const preferredFor = (payee: Payee, methods = userDataState.current.formasDePago) =>
  preferredPaymentMethod(methods.filter(method => canPay(payee, method))) ?? preferredPaymentMethod(methods)

export const latestFavouriteFirst = () =>
  [...userDataState.current.formasDePago].sort((one, other) => other.favouriteSince.localeCompare(one.favouriteSince))

/** Whether it is the one that was made the favourite last. Two may share that moment. */
export function isFavouritePaymentMethod(
  {favouriteSince}: PaymentMethod,
  methods = userDataState.current.formasDePago,
) {
  return favouriteSince > neverFavourite && methods.every(other => other.favouriteSince <= favouriteSince)
}

/**
 * What a purchase is paid with: what the person has chosen, or seen when they came, whatever a newer list says. A card
 * that they no longer have stays in sight and pays nothing: they choose anew. Without a choice it is what is proposed.
 */
export function heldPaymentMethod(
  chosen: PaymentMethod | undefined,
  methods = userDataState.current.formasDePago,
  propose: (methods: PaymentMethod[]) => PaymentMethod | undefined = preferredPaymentMethod,
): PaymentMethod | undefined {
  if (!chosen) return propose(methods)
  return methods.find(({code}) => code === chosen.code) ?? {...chosen, kind: 'unknown'}
}
