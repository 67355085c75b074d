import {makeChange} from '@/network/change'
import {AppConfig} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askPath, done, resultOf} from '@/network/operation'
import {byCode, RouletteGroupType, RouletteItemType} from '@/values/enumerations'
import {or, record, strictList, whole, type Read} from '@/values/records'

const slot = record({
  indice: whole,
  tipo: (value): RouletteItemType => byCode(RouletteItemType, value, 'coupon'),
  valor: or(whole, 0),
})
const event = record({
  grupo: (value): RouletteGroupType => byCode(RouletteGroupType, value, 'control'),
  ruleta_data: or(
    record({ruleta_winning_slot: slot, ruleta_config: record({configuraciones: or(strictList(slot), [])})}),
    null,
  ),
})

export type RouletteSlot = Read<typeof slot>

/** The prize wheel of one payment. The back end has already decided where it stops. */
export type Roulette = {eventId: string; slots: RouletteSlot[]; winner: number}

type Purchase = {eventId: string; origin: string; station: number; pesos: number}

const ask = <Data>(path: string, body: Json, timeout: number, read: (data: unknown) => Data) =>
  askPath(path, body, read, {baseUrl: AppConfig.endpoints.orchestrationBase, timeout, mayLackCode: true})

/** Returns `undefined` for most payments and after a time-out. Idempotent: the winner stays the same. */
export async function requestRouletteEvent({eventId, ...purchase}: Purchase): Promise<Roulette | undefined> {
  const body = {
    id_sistema: 'PERSONAS',
    canal: 'ruleta',
    evento_id: eventId,
    monto_trx: purchase.pesos,
    codigo_estacion: purchase.station,
    tipo_origen: purchase.origin,
    version: 0,
  }
  const request = () => ask('ruletaevento', body, 7, data => toRoulette(eventId, data))
  return resultOf(await makeChange(request, 'again', {showLoader: false}))
}

export function toRoulette(eventId: string, data: unknown): Roulette | undefined {
  const {grupo, ruleta_data} = event(data)
  if (grupo !== 'treatment' || !ruleta_data) return undefined
  const slots = [...ruleta_data.ruleta_config.configuraciones].sort((one, other) => one.indice - other.indice)
  const winner = slots.findIndex(({indice}) => indice === ruleta_data.ruleta_winning_slot.indice)
  return winner < 0 ? undefined : {eventId, slots, winner}
}

/** Adds the prize to the user's account. Idempotent: each prize is given once. */
export const claimRoulettePrize = (eventId: string) =>
  makeChange(() => ask('ruletacupon', {evento_id: eventId}, 14, done), 'again', {showLoader: false})

const couponPictures = [30, 50, 100]

/** Returns an empty URL for points, which have no picture of their own. */
export function prizePictureUrl({tipo, valor}: RouletteSlot): string {
  if (tipo === 'points') return ''
  const name = tipo === 'keepParticipating' ? 'car_gift' : `coupon_${couponPictures.includes(valor) ? valor : 20}`
  return `${AppConfig.endpoints.rouletteResourcesUrl}${name}.png`
}
