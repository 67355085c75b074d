import {accepted} from '../server/answers'
import type {Feature} from '../server/feature'
import {purchases} from './purchases'

/** A way to pay that the user has enrolled, with the keys in which the app reads it. */
export interface PaymentForm {
  CodigoFormaPago: string
  TipoFormaPago: 'BILLETERA' | 'ONECLICK' | 'BANES'
  descripcion_3: string
  descripcion_2: string
  descripcion_1: string
  /** When it last became the favourite. */
  favorita: string
}

declare module '../server/users' {
  interface User {
    paymentForms: PaymentForm[]
  }
}

const never = '1970-01-01 00:00:00'

const waysToPay: Feature = {
  user: {'GET people telefono/personas/formadepago': ({user}) => accepted({formasDePago: user.paymentForms})},
  newUser: () => ({paymentForms: []}),
  userRecord: ({user}) => ({formasDePago: user.paymentForms}),
  seed({people}) {
    const card = (id: string, name: string, digits: string, favorita = never): PaymentForm => ({
      CodigoFormaPago: id,
      TipoFormaPago: 'ONECLICK',
      descripcion_3: name,
      descripcion_2: digits,
      descripcion_1: 'Crédito',
      favorita,
    })
    const wallet: PaymentForm = {
      CodigoFormaPago: 'billetera-ana',
      TipoFormaPago: 'BILLETERA',
      descripcion_3: 'Orvel Pay',
      descripcion_2: '1111',
      descripcion_1: 'Billetera',
      favorita: never,
    }
    people.ana.paymentForms = [
      wallet,
      card('tarjeta-ana-1', 'Visa', '6623', '2026-01-15 10:30:00'),
      card('tarjeta-ana-2', 'Mastercard', '0812'),
    ]
    people.bruno.paymentForms = [card('tarjeta-bruno-1', 'Visa', '4417', '2026-01-15 10:30:00')]
    people.carla.paymentForms = [card('tarjeta-carla-1', 'Mastercard', '9034', '2026-01-15 10:30:00')]
  },
}

export default [waysToPay, purchases]
