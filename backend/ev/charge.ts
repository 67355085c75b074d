import type {Purchase} from '../payments/purchases'
import {dayAndTime} from '../server/dates'
import type {User} from '../server/users'
import type {Connector, Site} from '../stations/sites'
import {planOf} from './plan'

/** A charge, from its request until its payment. */
export interface Charge {
  id: string
  fingerprint: string
  site: Site
  connector: Connector
  at: number
  /** Start and end of the charging itself. */
  begunAt?: number
  endedAt?: number
  status: 'INICIO' | 'CONSULTA_INICIO' | 'CARGANDO' | 'CONSULTA_TERMINO' | 'CERRADO' | 'CARGA_FINALIZADA'
  /** "NO_COBRADO": the user pays nothing, because the charger has failed or their company pays. */
  payment: 'INICIO' | 'PAGANDO' | 'PAGADO' | 'PENDIENTE' | 'NO_COBRADO'
  hasFailed?: boolean
  formId: string
  plan: User['evPlan']['type']
  discount: number
  /** Number of payment attempts. */
  tries: number
}

const secondsOf = ({begunAt, endedAt}: Charge, now: number) =>
  begunAt ? Math.floor(((endedAt ?? now) - begunAt) / 1000) : 0

/** Returns kilowatt-hours at 80 % of the charger's power, rounded as on the receipt, which has to match the price. */
export const energyOf = (charge: Charge, now: number) =>
  Math.min(room, Math.round((charge.connector.kilowatts * 0.8 * secondsOf(charge, now)) / 36) / 100)
/** Kilowatt-hours until the battery is full: each car has 60 and arrives with 38 %. */
const room = 37.2

/** Returns the price without a plan's discount. */
export const fullPriceOf = (charge: Charge, now: number) => Math.round(energyOf(charge, now) * charge.connector.price)

export const costOf = (charge: Charge, now: number) =>
  charge.hasFailed || charge.status === 'CARGA_FINALIZADA'
    ? 0
    : Math.max(charge.endedAt ? 1 : 0, Math.round(energyOf(charge, now) * (charge.connector.price - charge.discount)))

const moment = (at: number) => `${dayAndTime(at).join(' a las ')} horas`

export function toSession(charge: Charge, user: User, now: number) {
  const {connector, site, status, payment, hasFailed, plan, discount, at} = charge
  const energy = energyOf(charge, now)
  const fullPrice = fullPriceOf(charge, now)
  return {
    ventaTotal: fullPrice,
    tipoAlimentacion: connector.kilowatts >= 50 ? 'RAPIDO' : 'LENTO',
    kwh: energy.toFixed(2),
    deltaTiempo: secondsOf(charge, now),
    estado: status,
    estadoPago: payment,
    periodosCarga_porcentaje: Math.min(100, Math.round(38 + (energy / 60) * 100)),
    energiaMax: connector.kilowatts,
    tipoPlan: planOf(user, now).type,
    tipoPlanTrx: plan,
    direccion: site.address,
    fechaCreacion: moment(at),
    precio: `$${connector.price}/kWh`,
    estadoCierre: status !== 'CERRADO' ? '' : hasFailed ? 'NOK' : 'OK',
    tiempoTotalCarga: secondsOf(charge, now),
    estandar: connector.name,
    descuento: discount,
    descuentoTotal: discount ? fullPrice - costOf(charge, now) : 0,
    tipoOrigen: 'EDS',
    codigoEmpresa: 'AMBREL',
    costoTotal: costOf(charge, now),
    mensaje: status === 'CARGA_FINALIZADA' ? 'Esta carga fue un regalo: no te cobraremos nada.' : '',
  }
}

/** Describes an earlier charge that only the history contains. */
export function toOldSession({place, at, lines: [line]}: Purchase, user: User) {
  const {quantity = 0, price = 0} = line ?? {}
  const cost = Math.round(quantity * price)
  return {
    ventaTotal: cost,
    tipoAlimentacion: 'RAPIDO',
    kwh: String(quantity),
    deltaTiempo: 1800,
    estado: 'CERRADO',
    estadoPago: 'PAGADO',
    periodosCarga_porcentaje: 80,
    energiaMax: 50,
    tipoPlan: user.evPlan.type,
    tipoPlanTrx: 'BASICO',
    direccion: place,
    fechaCreacion: moment(at),
    precio: `$${price}/kWh`,
    estadoCierre: 'OK',
    tiempoTotalCarga: 1800,
    estandar: 'CCS2',
    descuento: 0,
    descuentoTotal: 0,
    tipoOrigen: 'EDS',
    codigoEmpresa: 'AMBREL',
    costoTotal: cost,
    mensaje: '',
  }
}
