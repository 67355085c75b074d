/*
 * Asks for the charges and groups them by month, reading the response in two steps: the outer list
 * first, the entries afterwards.
 */
import {paths} from '@/network/endpoints'
import {askOperation} from '@/network/operation'
import {anything, date, list, optional, record, text, textOrEmpty, whole, type Read} from '@/values/records'
import {byMonth} from './months'

const charge = record({
  transaccionId: text,
  costoTotal: optional(whole),
  fechaCreacion: date,
  direccion: textOrEmpty,
})
/**
 * The entries are accepted unread at this point; `byMonth` receives the `charge` reader for them.
 */
const charges = record({historialTransacciones: list(anything)})

export type Charge = Read<typeof charge>

export const fetchCharges = () =>
  askOperation(paths.ev, 'telefono_transacciones_get', {}, result =>
    byMonth(charges(result).historialTransacciones, 'fechaCreacion', charge),
  )
