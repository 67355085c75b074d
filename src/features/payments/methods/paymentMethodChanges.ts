import {makeChange, tellUnmade, type Proof} from '@/network/change'
import type {Json} from '@/network/http'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {askPath, done} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {fetchPaymentMethods} from '@/session/payments/fetchPaymentMethods'
import {wireMethodOf, type PaymentMethod} from '@/session/payments/paymentMethods'
import {isFavouritePaymentMethod} from '@/session/payments/paymentSelection'
import {fetchAsyncHomeInfoFromAPI} from '@/session/userRecord'

/** Proof for changes that the list of payment methods shows. */
export const inMethods = <Data>(
  shows: (methods: PaymentMethod[]) => Data | false | undefined,
): Proof<Data, PaymentMethod[]> => ({
  look: async () => ((await fetchPaymentMethods()) ? userDataState.current.formasDePago : undefined),
  shows,
  // The user's record contains the payment methods, too.
  catchUp: fetchAsyncHomeInfoFromAPI,
})

export const lookAtMethods = 'Revisa tus tarjetas cuando tengas conexión.'

type Method = Pick<PaymentMethod, 'code' | 'kind'>

export const setFavouritePaymentMethod = (method: Method) =>
  change(method, 'favourite', {
    body: wireMethodOf(method),
    isDone: now => !!now && isFavouritePaymentMethod(now),
    message: '😕 Lo sentimos ha ocurrido un error haciendo favorito su método de pago',
    whether: 'tu método de pago quedó como favorito',
  })

export const deletePaymentMethod = (method: Method) =>
  change(method, 'remove', {
    body: {idFormaPago: method.code},
    isDone: now => !now,
    message: '😕 Lo sentimos ha ocurrido un error eliminando su método de pago',
    whether: 'tu método de pago se eliminó',
  })

type Change = {
  body: Json
  /** Whether the method's present entry in the list proves the change. */
  isDone: (now: PaymentMethod | undefined) => boolean
  message: string
  whether: string
}

/** Returns `false` when the change was not made or its result is unknown, after telling the user. */
async function change(
  {code}: Method,
  operation: 'favourite' | 'remove',
  {body, isDone, ...words}: Change,
): Promise<boolean> {
  const {peopleBase, [operation]: path} = moduleEndpoints('prod').paymentMethods
  const answer = await makeChange(
    () => askPath(path, body, done, {baseUrl: peopleBase}),
    inMethods(methods => isDone(methods.find(method => method.code === code))),
  )
  if (answer.kind !== 'answer') await tellUnmade(answer, {...words, next: lookAtMethods})
  return answer.kind === 'answer'
}
