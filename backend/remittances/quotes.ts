/*
 * Prices a transfer in either direction, from the pesos paid or from the amount to be received,
 * and stores the quote with the user. The rate is computed from the clock instead of being kept,
 * so a quote records its own rate and time. Refusals come back before anything is stored.
 */
import {withThousandsDots} from '@/values/thousands'
import {text, whole} from '@/values/records'
import {accepted, result} from '../server/answers'
import type {UserCall} from '../server/feature'
import {findDestination, type Destination} from './destinations'

/** The price of a transfer at the exchange rate of one moment. */
export interface Quote {
  id: string
  destination: Destination
  /** The whole price, which includes the fee. */
  pesos: number
  fee: number
  received: number
  rate: string
  /**
   * The moment of pricing in milliseconds, from which the age of a quote can be measured.
   */
  at: number
  isUsed: boolean
}

const pesosFor: Record<string, number> = {
  PEN: 252.4,
  COP: 0.236,
  USD: 948.2,
  ARS: 0.86,
  BOB: 137.1,
  EUR: 1031.5,
  MXN: 51.8,
  HTG: 7.24,
}

/** Returns an exchange rate, which changes by half a percent within the hour. */
export function pesosPerUnit(currency: string, at: number) {
  const base = pesosFor[currency] ?? 1
  // A sine wave with a period of one hour. Adding the base shifts its phase, so the currencies
  // don't peak together.
  const moved = base * (1 + 0.005 * Math.sin((at / 3_600_000) * 2 * Math.PI + base))
  // Five significant digits, so small rates keep their decimals: 0.236123 becomes 0.23612.
  return Number(moved.toPrecision(5))
}

export const rateText = (rate: number) => String(rate).replace('.', ',')

const fullFee = 1990
/** The fee of the first transfer. */
const firstFee = 995

export const quoteLifeMs = 15 * 60_000

export function simulate({user, now, read}: UserCall) {
  const {destino_pais, destino_moneda, destino_modalidad, tipo_simulacion, monto} = read({
    destino_pais: text,
    destino_moneda: text,
    destino_modalidad: text,
    tipo_simulacion: text,
    monto: whole,
  })
  const destination = findDestination(`${destino_pais}_${destino_modalidad}_${destino_moneda}`)
  if (!destination || destination.estado === 'ELIMINADA')
    return declined('Por ahora no enviamos dinero a este destino.')
  const {quotes, transfers} = user.remittances
  const rate = pesosPerUnit(destino_moneda, now())
  // The lower fee lasts until the user has a transfer; quotes alone don't use it up.
  const fee = transfers.length ? fullFee : firstFee
  const isReceived = tipo_simulacion === 'SELLER_RECEIVING_AMOUNT'
  // Rounds up, so the pesos cover the wanted amount. At a rate of 252.4, 300 soles cost 75,720 and
  // with a fee of 995 the price is 76,715.
  const pesos = isReceived ? Math.ceil(monto * rate) + fee : monto
  const {monto_minimo: least, monto_maximo: most} = destination
  if (pesos < least || pesos > most) {
    return declined(`Puedes enviar entre $${withThousandsDots(least)} y $${withThousandsDots(most)}.`)
  }
  // Rounds down to whole units: 100,000 pesos less 995 at 252.4 give 392.
  const received = isReceived ? monto : Math.floor((pesos - fee) / rate)
  // The id counts the user's quotes, so it stays unique as long as none is removed from the list.
  const quote: Quote = {
    id: `simulacion-${user.id}-${quotes.length + 1}`,
    destination,
    pesos,
    fee,
    received,
    rate: rateText(rate),
    at: now(),
    isUsed: false,
  }
  quotes.push(quote)
  // The discount text is fixed and holds because 995 is half of 1990. A change to either fee has
  // to be matched here.
  return result({
    simulacion_id: quote.id,
    monto: withThousandsDots(pesos),
    comision: withThousandsDots(fee),
    cantidad_a_convertir: withThousandsDots(pesos - fee),
    tipo_cambio: quote.rate,
    monto_recibe: withThousandsDots(received),
    moneda_destino: destino_moneda,
    descuento: fee < fullFee ? '50%' : '',
  })
}

const declined = (user_message: string) => accepted({status_code: '400', error: {user_message}})
