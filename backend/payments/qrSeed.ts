import {day} from '../server/dates'
import {picture} from '../server/links'
import type {PaymentForm} from './waysToPay'

type PaymentKind = PaymentForm['TipoFormaPago']

interface Merchant {
  id: string
  name: string
  logo: string
  branch: string
  address: string
  /** Codes of the merchant in the loyalty programme. */
  company: string
  site: string
}

/** A sale at a partner's till. */
export interface QrSale {
  /** Content of the QR code: "q" and seven digits. */
  id: string
  transactionId: string
  merchant: Merchant
  lines: {code: string; name: string; group: string; quantity: number; price: number}[]
  /** Pesos of the merchant's own discount. */
  discount: number
  accepts: PaymentKind[]
  /** Whether the user can use coupons and earns points. */
  isInProgramme: boolean
  createdAt: number
  expiresAt: number
  payment?: {userId: string; order: string; state: 'running' | 'paid' | 'refused'; reason?: string}
}

const burger: Merchant = {
  id: 'falbo-01',
  name: 'Falbo Burger',
  logo: picture('hamburger'),
  branch: 'FB-114',
  address: 'Av. Providencia 2124, Providencia',
  company: 'FALBO',
  site: '114',
}

const lunch: QrSale['lines'] = [
  {code: 'FB-01', name: 'Hamburguesa doble con queso', group: 'HAMBURGUESAS', quantity: 2, price: 5490},
  {code: 'FB-20', name: 'Papas rústicas grandes', group: 'ACOMPAÑAMIENTOS', quantity: 1, price: 2790},
  {code: 'FB-31', name: 'Limonada', group: 'BEBIDAS', quantity: 2, price: 1990},
]

export const openSale = (id: string, now: number, changes: Partial<QrSale> = {}): QrSale => ({
  id,
  transactionId: `FALBO-${id}-${now}`,
  merchant: burger,
  lines: lunch,
  discount: 0,
  accepts: ['BILLETERA', 'ONECLICK', 'BANES'],
  isInProgramme: true,
  createdAt: now,
  expiresAt: now + day,
  ...changes,
})

export const seededSales = (now: number): QrSale[] => [
  openSale('q1000001', now),
  openSale('q1000002', now, {discount: 1500, isInProgramme: false}),
  openSale('q1000003', now, {accepts: ['BILLETERA']}),
  openSale('q1000004', now, {accepts: ['BANES']}),
  openSale('q1000005', now, {expiresAt: now - 1}),
]
