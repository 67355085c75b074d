import {or, text} from '@/values/records'
import {HttpError, refused, result} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {idFromPhone} from '../server/ledger'
import {takenId, tellMovement, type WalletMovement} from './movements'

/** The result of an operation. */
type End =
  | WalletMovement
  | {
      /** Why no money has moved. */
      reason: string
      /** What the app offers: "1" another try, "2" a change of the data. */
      screen?: '1' | '2' | '3'
    }

interface Operation {
  code: string
  /** Amount and destination. The id can't be used for another order. */
  order: string
  end?: End
}

declare module '../server/users' {
  interface User {
    /** Operations that move money, by the id that the phone has given them. */
    walletOperations: Map<string, Operation>
  }
}

export const operations: Feature = {newUser: () => ({walletOperations: new Map()})}

/**
 * Accepts an operation, which `carryOut` finishes a moment later. Idempotent: the app repeats an order when its
 * response was lost.
 */
export function startOperation({world, user, read}: UserCall, order: string, carryOut: (id: string) => End) {
  const {transaccionId: id, transaccionCodigo: code} = read({transaccionId: text, transaccionCodigo: text})
  if (!findOperation({world, user}, id, order)) {
    const operation: Operation = {code, order}
    const own = idFromPhone(user, id)
    user.walletOperations.set(id, operation)
    world.clock.after(1.2, () => {
      // Another payment may have used this id meanwhile.
      operation.end = world.ledger.find(own) ? {reason: takenId, screen: '1'} : carryOut(own)
    })
  }
  return result({estado: 'OK', descripcion: 'Operación ingresada'})
}

/** Returns the earlier operation with this order. Throws when the id was used for another order. */
export function findOperation({world, user}: Pick<UserCall, 'world' | 'user'>, id: string, order: string) {
  const known = user.walletOperations.get(id)
  const isOther = known ? known.order !== order : !!world.ledger.find(idFromPhone(user, id))
  if (isOther) throw new HttpError(400)
  return known
}

export function getOperation({user, read}: UserCall) {
  const {transaccionId: id, transaccionCodigo: code} = read({transaccionId: text, transaccionCodigo: or(text, '')})
  const operation = user.walletOperations.get(id)
  if (operation?.code !== code) return refused('No encontramos esta operación.', '404')
  const {end} = operation
  if (!end) return refused('La operación sigue en curso.', '206')
  if ('reason' in end) {
    const {reason: cierreEstadoDescripcion, screen: pantalla = '3'} = end
    return result({cierreEstado: 'NOK', cierreEstadoDescripcion, transaccionEstado: 'CERRADA', pantalla})
  }
  return result({
    cierreEstado: 'OK',
    cierreEstadoDescripcion: 'Operación realizada',
    transaccionEstado: 'CERRADA',
    transaccion: tellMovement(user, end),
  })
}
