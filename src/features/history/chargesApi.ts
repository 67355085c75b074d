import {paths} from '@/network/endpoints'
import {askOperation} from '@/network/operation'
import {date, list, record, text, whole, words, type Read} from '@/values/records'

const charge = record({transaccionId: text, costoTotal: whole, fechaCreacion: date, direccion: words})
const charges = record({historialTransacciones: list(charge)})

export type Charge = Read<typeof charge>

export const fetchCharges = () =>
  askOperation(paths.ev, 'telefono_transacciones_get', {}, result => charges(result).historialTransacciones)
