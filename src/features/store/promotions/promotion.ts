import {date, flag, map, or, record, strictList, text, whole, type Read, type Reader} from '@/values/records'

const skuGroup = record({sku: strictList(text), cantidad: whole})

/**
 * Reads the days or hours in which a promotion is valid. Those of a location replace the general ones. If several
 * locations have their own, the last ones count.
 */
const allowed =
  <Item>(places: string, key: string, item: Reader<Item>): Reader<Item[]> =>
  (value, at) => {
    const data = map(value, at)
    const items = or(strictList(item), [])
    const own = items(or(strictList(map), [])(data[places], places).at(-1)?.[key], key)
    return own.length ? own : items(data[key], key)
  }

export const readPromotion = record({
  glosa: text,
  tipoPromocion: whole,
  /** Promotions with a higher value are applied first. */
  prioridad: whole,
  precio: whole,
  delta: whole,
  tieneDias: flag,
  tieneHorario: flag,
  listaDias: or(allowed('listaDiasUbicacion', 'dias', text), [] as string[]),
  listaHorario: or(allowed('listaHorarioUbicacion', 'horario', whole), [] as number[]),
  grupoSKU1: skuGroup,
  grupoSKU2: or(skuGroup, null),
  fechaInicio: or(date, undefined),
  fechaFin: or(date, undefined),
})

/** A discount that the cart gets when it holds the right products. */
export type CataloguePromotion = Read<typeof readPromotion> & {catalogoId: string}

const names = ['DOMINGO', 'LUNES', 'MARTES', 'MIERCOLES', 'JUEVES', 'VIERNES', 'SABADO']

/** Weekday and hour are compared in the phone's time zone. */
export function isPromotionValidNow(promotion: CataloguePromotion, now = new Date()): boolean {
  const {fechaInicio, fechaFin, tieneDias, listaDias, tieneHorario, listaHorario} = promotion
  if (fechaInicio && fechaInicio >= now) return false
  if (fechaFin && now >= fechaFin) return false
  return (
    (!tieneDias || listaDias.includes(names[now.getDay()]!)) && (!tieneHorario || listaHorario.includes(now.getHours()))
  )
}
