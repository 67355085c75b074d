/*
 * Makes a payment method the favourite or deletes it, and checks the result against the list of
 * payment methods. Both operations pass `change` a request body, a test for the list and their
 * words for the user. `change` sends the request through `makeChange` together with the proof from
 * `inMethods`, so the list can show what the response leaves open. The promise gives `true` only
 * for an answer; otherwise the user has been told first.
 */
import {makeChange, tellUnmade, type Proof} from '@/network/change'
import type {Json} from '@/network/http'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askPath, done} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {wireMethodOf, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {isFavouritePaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {unknownList} from '@/session/userData'
import {fetchAsyncHomeInfoFromAPI} from '@/session/userRecord'
import {lacks} from '@/values/records'

/** Checks in the list of payment methods whether a change was made. */
export const inMethods = <Data>(
  shows: (methods: PaymentMethod[]) => Data | false | undefined,
): Proof<Data, PaymentMethod[]> => ({
  before: userDataState.current.formasDePago === unknownList ? undefined : userDataState.current.formasDePago,
  // A failed fetch gives `undefined` instead of the list held so far, which would say nothing
  // about the change.
  look: async () => ((await fetchPaymentMethods()) ? userDataState.current.formasDePago : undefined),
  shows,
  // The user's record contains the payment methods, too.
  catchUp: fetchAsyncHomeInfoFromAPI,
})

export const lookAtMethods = 'Revisa tus tarjetas.'

type Method = Pick<PaymentMethod, 'code' | 'kind'>

export const setFavouritePaymentMethod = (method: Method) =>
  change('favourite', {
    body: wireMethodOf(method),
    // Being in the list is not enough: the same entry must also be the favourite.
    shows: methods => methods.some(known => known.code === method.code && isFavouritePaymentMethod(known)),
    message: '😕 Lo sentimos ha ocurrido un error haciendo favorito su método de pago',
    whether: 'tu método de pago quedó como favorito',
  })

export const deletePaymentMethod = (method: Method) =>
  change('remove', {
    body: {idFormaPago: method.code},
    shows: methods => lacks(methods, ({code}) => code === method.code),
    message: '😕 Lo sentimos ha ocurrido un error eliminando su método de pago',
    whether: 'tu método de pago se eliminó',
  })

type Change = {
  body: Json
  /** Whether the list proves the change. */
  shows: (methods: PaymentMethod[]) => boolean | undefined
  message: string
  whether: string
}

/** Returns `false` when the change was not made or its result is unknown, after telling the user. */
async function change(operation: 'favourite' | 'remove', {body, shows, ...words}: Change): Promise<boolean> {
  // The operation's name is also the key of its path, so both changes share this one request.
  const {peopleBase, [operation]: path} = moduleEndpoints('prod').paymentMethods
  const answer = await makeChange(() => askPath(path, body, done, {baseUrl: peopleBase}), inMethods(shows))
  // `words` holds just `message` and `whether`, because `body` and `shows` were taken out in the
  // parameter list.
  if (answer.kind !== 'answer') await tellUnmade(answer, {...words, next: lookAtMethods})
  return answer.kind === 'answer'
}
