import {log} from '@/platform/log'
import {list, optional, record, text, whole, type Read} from '@/values/records'

const days = ['Domingo', 'Lunes', 'Martes', 'Miercoles', 'Jueves', 'Viernes', 'Sabado'] as const

/** Hours and minutes, such as "8:00". */
const hours = optional(list(record({inicio: text, fin: text})))

export const readMenu = record({
  codigoInterno: text,
  nombre: text,
  categorias: list(whole),
  disponibilidadLunes: hours,
  disponibilidadMartes: hours,
  disponibilidadMiercoles: hours,
  disponibilidadJueves: hours,
  disponibilidadViernes: hours,
  disponibilidadSabado: hours,
  disponibilidadDomingo: hours,
})

/** Categories that are sold at the same hours. */
export type StoreMenu = Read<typeof readMenu>

/** A menu without readable hours is closed. */
const hoursOf = (menu: StoreMenu, now: Date) => menu[`disponibilidad${days[now.getDay()]!}`] ?? []

function minutesOf(time: string): number {
  const [hour, minute] = time.split(':').map(Number)
  const minutes = hour! * 60 + minute!
  if (Number.isNaN(minutes)) throw new Error(`"${time}" is no time of day`)
  return minutes
}

/** A menu is closed in the minutes in which its hours begin and end. */
export function isMenuOpen(menu: StoreMenu, now = new Date()): boolean {
  const minute = now.getHours() * 60 + now.getMinutes()
  try {
    return hoursOf(menu, now).some(({inicio, fin}) => minutesOf(inicio) < minute && minute < minutesOf(fin))
  } catch (error) {
    log.error('Error al filtrar menus de hoy ', error)
    return false
  }
}

/** Returns the first of today's hours, for example "7am-11am"; `undefined` when they can't be read. */
export function menuAvailabilityText(menu: StoreMenu, now = new Date()): string | undefined {
  const [first] = hoursOf(menu, now)
  try {
    return first && `${hourText(first.inicio)}-${hourText(first.fin)}`
  } catch {
    return undefined
  }
}

function hourText(time: string) {
  const hour = Math.floor(minutesOf(time) / 60)
  return `${hour > 12 ? hour - 12 : hour}${hour < 12 ? 'am' : 'pm'}`
}
