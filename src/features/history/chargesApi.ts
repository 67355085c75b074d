import {paths} from '@/network/endpoints'
import {askOperation} from '@/network/operation'
import {date, looseList as list, looseRecord as record, text, whole, words, type Read} from '@/values/records'

const charge = record({
  transaccionId: text,
  /** "NO_COBRADO" where the person pays nothing: the bill is their company's. */
  transaccionEstadoPago: words,
  costoTotal: whole,
  fechaCreacion: date,
  direccion: words,
})
const charges = record({historialTransacciones: list(charge)})

export type Charge = Read<typeof charge>

export const fetchCharges = () =>
  askOperation(paths.ev, 'telefono_transacciones_get', {}, result => charges(result).historialTransacciones)
