import {makeChange, type Proof} from '@/network/change'
import type {Json} from '@/network/http'
import {list, or, record, text} from '@/values/records'
import {askParking, codeAndReason, plainAnswer, type Car, type Newcomer, type ParkingUser} from './parkingApi'
import {parkingHome} from './ParkingHome'

/** Checks in the user's parking data whether a change was made. */
function inParking<Data>(shows: (user: ParkingUser) => Data | false | undefined): Proof<Data, ParkingUser | Newcomer> {
  return {
    before: parkingHome().account.value,
    look: parkingHome().account.latest,
    shows: user => 'cars' in user && shows(user),
  }
}

/** `isMade` returns `undefined` when the data does not show whether the change was made. */
const change = (operation: string, body: Json, isMade: (user: ParkingUser) => boolean | undefined) =>
  makeChange(
    () => askParking(operation, body, data => plainAnswer(data)),
    inParking(user => isMade(user) && {codigo_respuesta: 1, user_message: ''}),
  )

const registered = {code: 1, message: ''}

type Consent = {version: number; tipo: string}
type Registration = {TyC: Consent[]; PoliticaPrivacidad: Consent[]} & Partial<PaymentChoice>
/** The payment method for stays. For the wallet it contains an authorisation for later charges. */
export type PaymentChoice = {idFormaPago: string; tipo_forma_pago: string; data_billetera?: object}

/** Codes 3 and 4 are refusals, with the reason in the message. */
export const registerParkingUser = (registration: Registration) =>
  makeChange(
    () => askParking('parking_usuario_post', {...registration, versionApi: 2, verificarFormato: 1}, codeAndReason),
    inParking(() => registered),
  )

/** Accepts the terms of a new partner, and its privacy policy if the user has agreed to it. */
export const acceptAlliance = (partner: string, PoliticaPrivacidad?: Consent[]) =>
  change('parking_usuario_patch', PoliticaPrivacidad ? {PoliticaPrivacidad} : {}, ({alliances}) =>
    alliances?.every(alliance => alliance.partner !== partner),
  )

export const changeParkingPaymentMethod = (choice: PaymentChoice) =>
  change('parking_usuariometodopago_patch', choice, ({paymentMethodId}) =>
    paymentMethodId === undefined ? undefined : paymentMethodId === choice.idFormaPago,
  )

/** Code 1 means registered; other codes are refusals. */
export const registerCar = (patente: string, aliasPatente: string) =>
  makeChange(
    () =>
      askParking(
        'parking_patente_post',
        {tipo: 'patente_post', versionApi: 2, patente, aliasPatente},
        (data, message) => ({
          ...codeAndReason(data, message),
          malls: record({malls_habilitados: or(list(text), [])})(data).malls_habilitados,
        }),
      ),
    inParking(user => !!findCar(user, patente) && {...registered, malls: []}),
    // The page shows its own progress.
    {showLoader: false},
  )

export const renameCar = (patente: string, alias: string) =>
  change('parking_patente_post', {tipo: 'alias_patch', patente, aliasPatente: alias}, user => {
    const car = findCar(user, patente)
    return car?.alias === '' ? undefined : car?.alias === alias
  })

/** Code 1 means that the malls have begun to remove the car. */
export const deleteCar = (patente: string) =>
  change(
    'parking_patente_delete',
    {patente, versionApi: 2},
    user => findCar(user, patente)?.access.some(({status}) => status === 'deleting') ?? true,
  )

export const permitMall = (patente: string, mallKey: string, isPermitted: boolean) =>
  change(
    'parking_patente_post',
    {versionApi: 2, tipo: 'patente_patch', patente, mall: {[mallKey]: isPermitted}},
    user => {
      const car = findCar(user, patente)
      if (!car) return false
      const status = car.access.find(({key}) => key === mallKey)?.status
      return status && (status === 'pending' || (status === 'ok') === isPermitted)
    },
  )

const findCar = ({cars}: ParkingUser, plate: string): Car | undefined => cars.find(({id}) => id === plate)
