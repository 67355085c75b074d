/*
 * Handles the parking part of the app: who has joined, with which cars, payment form and accepted
 * terms. The state of a user sits in `user.parking`, which is `undefined` until `register` creates
 * it, so the handlers here allow for its absence. `getUser` answers with terms to accept before
 * that point and with the whole state after it. The newest partner is kept apart: its terms come
 * as a banner and are accepted through `takeConsents`. Cars and debts are handled by sibling
 * modules that work on the same record.
 */
import {list, map, or, record, text, whole, type Read} from '@/values/records'
import {paymentFormOf, registerPaymentForm} from '../payments'
import {refused, result} from '../server/answers'
import {day, momentsBefore} from '../server/dates'
import type {Feature, UserCall} from '../server/feature'
import {link} from '../server/links'
import {answer} from './answer'
import {carsOf, changeCar, decide, driveInOrOut, everywhere, removeCar, getCar, type Car} from './cars'
import {earlierMalls, logoOf, newest} from './malls'
import {minute, payDebt, getDebts, toTransaction, type Debt, type Payment} from './stays'

const consent = record({version: whole, tipo: text})

interface Parking {
  cars: Car[]
  paymentFormId: string
  payments: Payment[]
  debts: Debt[]
  /** Partners whose terms the user has accepted after the onboarding. */
  partners: string[]
  /** Accepted privacy policies. */
  consents: Read<typeof consent>[]
}

declare module '../server/users' {
  interface User {
    /** `undefined` until the user has accepted the terms. */
    parking: Parking | undefined
  }
}

/**
 * Builds new arrays on each call, so that users never share the lists that handlers later change
 * in place.
 */
const nothing = (): Parking => ({cars: [], paymentFormId: '', payments: [], debts: [], partners: [], consents: []})

const consentDocument = (tipo: string, mall: string) => ({
  version: 1,
  link: link(`/resources/terminos/estacionamiento.html`),
  tipo,
  descripcion: mall,
})

const parking: Feature = {
  open: {'POST local parking': driveInOrOut},
  channels: {
    'telefono/personas/pagoserviciosinput': {
      parking_usuario_get: getUser,
      parking_usuario_post: register,
      parking_usuario_patch: takeConsents,
      parking_usuariometodopago_patch: changePaymentForm,
      // Uses the same `carsOf` list that `getUser` sends, cut down to the cars with a truthy
      // `actividad`.
      parking_usuario_estadia: call => result({patentes: carsOf(call).filter(({actividad}) => actividad)}),
      parking_deuda_get: getDebts,
      parking_usuario_pagomanual: payDebt,
      parking_patente_get: getCar,
      parking_patente_post: changeCar,
      parking_patente_delete: removeCar,
    },
  },
  newUser: () => ({parking: undefined}),
  // Sets times relative to the world's clock, so that stays and debts have the same age whenever
  // the backend starts. The parked car of ana has been inside for 95 minutes, which at 30 pesos a
  // minute makes 2850.
  seed({people: {ana, bruno, carla}, clock}) {
    const now = clock.now()
    const momentOf = momentsBefore(now)
    const visa = {name: 'Visa', digits: '6623'}
    ana.parking = {
      ...nothing(),
      paymentFormId: 'tarjeta-ana-1',
      cars: [
        {
          plate: 'KLBC42',
          alias: 'Mi auto',
          permissions: everywhere(),
          parked: {mall: 'Mall Plaza', since: now - 95 * minute},
        },
        {plate: 'RSTV18', alias: 'La camioneta', permissions: everywhere()},
      ],
      payments: [
        {mall: 'Mall Plaza', plate: 'KLBC42', amount: 2700, at: momentOf(0, 0.9), card: visa},
        {mall: 'Mall Curicó', plate: 'KLBC42', amount: 1500, discount: 600, at: momentOf(0, 0.6), card: visa},
        {mall: 'Mall Marina', plate: 'RSTV18', amount: 1850, at: momentOf(1, 0.7), card: visa},
      ],
    }
    bruno.parking = {
      ...nothing(),
      paymentFormId: 'tarjeta-bruno-1',
      cars: [{plate: 'GHJK77', alias: 'El rojo', permissions: everywhere()}],
      debts: [{id: 'deuda-bruno', mall: 'Mall del Centro', plate: 'GHJK77', amount: 3200, at: now - 2 * day}],
    }
    // No payment form is set here. The two debts add up to 1500 + 2400 = 3900, the total that
    // `getDebts` reports.
    carla.parking = {
      ...nothing(),
      cars: [{plate: 'PQRS05', alias: 'Mi auto', permissions: everywhere()}],
      debts: [
        {id: 'deuda-carla-1', mall: 'Mall Plaza', plate: 'PQRS05', amount: 1500, at: now - 3 * day},
        {id: 'deuda-carla-2', mall: 'Mall Marina', plate: 'PQRS05', amount: 2400, at: now - 5 * day},
      ],
    }
  },
}

export default parking

/**
 * Code 3 asks for terms: one document of each kind per earlier mall, so three and three. Code 1
 * carries the state.
 */
function getUser({user, ...call}: UserCall) {
  const {parking} = user
  if (!parking) {
    return result({
      codigo_respuesta: 3,
      TyC: earlierMalls.map(mall => consentDocument('TyC', mall)),
      PoliticaPrivacidad: earlierMalls.map(mall => consentDocument('PoliticaPrivacidad', mall)),
    })
  }
  // The form is looked up again on each call, and `tipoFormaPago` has a fallback for an id that
  // `paymentFormOf` doesn't find. `transacciones` keeps the order of `payments`, where `charge`
  // puts new ones first. The banner is sent until `partners` includes the newest mall.
  return result({
    codigo_respuesta: 1,
    tipoFormaPago: paymentFormOf(user, parking.paymentFormId)?.TipoFormaPago ?? '',
    idFormaPago: parking.paymentFormId,
    estacionamientoActivo: parking.cars.filter(({parked}) => parked).length,
    patentes: carsOf({user: {parking}, now: call.now}),
    transacciones: parking.payments.map(toTransaction),
    TyC: [],
    PoliticaPrivacidad: [],
    banners: parking.partners.includes(newest.mall)
      ? []
      : [
          {
            id: 'alianza-1',
            mall: newest.mall,
            imagen: logoOf(newest.mall),
            TyC: consentDocument('TyC', newest.mall),
            PoliticaPrivacidad: consentDocument('PoliticaPrivacidad', newest.mall),
          },
        ],
  })
}

const paymentChoice = {idFormaPago: or(text, ''), data_billetera: or(map, undefined)}

function register(call: UserCall) {
  const {user} = call
  const {idFormaPago, data_billetera, TyC, PoliticaPrivacidad} = call.read({
    ...paymentChoice,
    TyC: or(list(consent), []),
    PoliticaPrivacidad: or(list(consent), []),
  })
  // Needs one acceptance per earlier mall, at present three. A body without `TyC` reads as an
  // empty list and so gets code 4 too.
  if (TyC.length < earlierMalls.length) return answer(4, 'Debes aceptar todos los términos y condiciones.')
  // A falsy id skips `registerPaymentForm` and leaves `complaint` falsy, so that users can join
  // without a payment form.
  const complaint = idFormaPago && registerPaymentForm(call, 'parking', idFormaPago, data_billetera)
  if (complaint) return refused(complaint, '400')
  // Comes after both checks, so a refused registration creates no record. `??=` keeps the cars,
  // payments and debts of a user who registers again, while the form and the consents are
  // replaced.
  user.parking ??= nothing()
  user.parking.paymentFormId = idFormaPago
  user.parking.consents = PoliticaPrivacidad
  return answer(1)
}

function changePaymentForm(call: UserCall) {
  const {idFormaPago, data_billetera} = call.read(paymentChoice)
  const {parking} = call.user
  const complaint = registerPaymentForm(call, 'parking', idFormaPago, data_billetera)
  // Refuses users without a parking record as well, in which case there may be no complaint to
  // pass on. The old form stays in place after a refusal.
  if (!parking || complaint) return refused(complaint ?? '', '400')
  parking.paymentFormId = idFormaPago
  return answer(1)
}

/** Accepts the newest partner's terms. Its privacy policy is optional. */
function takeConsents({user: {parking}, world, read}: UserCall) {
  const {PoliticaPrivacidad} = read({PoliticaPrivacidad: or(list(consent), [])})
  // Ends the banner in `getUser`. A repeated request adds the name again, which changes nothing
  // there because `includes` is the test.
  parking?.partners.push(newest.mall)
  parking?.consents.push(...PoliticaPrivacidad)
  // Opens the partner's group to the cars that the user already has, so that they need no separate
  // request.
  for (const car of parking?.cars ?? []) decide(world, car, {[newest.group]: 'OK'})
  return answer(1)
}
