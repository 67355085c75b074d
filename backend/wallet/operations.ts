import {or, text} from '@/values/records'
import {HttpError, refused, result} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {idFromPhone} from '../server/ledger'
import {takenId, tellMovement, type WalletMovement} from './movements'

/** How an operation has ended. */
type End =
  | WalletMovement
  | {
      /** Why no money has moved. */
      reason: string
      /** What may help: "1" trying again, "2" other data. */
      screen?: '1' | '2' | '3'
    }

interface Operation {
  code: string
  /** What money is to go where: its id serves for nothing else. */
  order: string
  end?: End
}

declare module '../server/users' {
  interface User {
    /** What moves money in or out of their wallet, by the id that their phone gave it. */
    walletOperations: Map<string, Operation>
  }
}

export const operations: Feature = {newUser: () => ({walletOperations: new Map()})}

/**
 * Takes an operation on, which `carryOut` ends a moment later. The same one again goes on as it was: the app may not
 * have heard the answer.
 */
export function startOperation({world, user, read}: UserCall, order: string, carryOut: (id: string) => End) {
  const {transaccionId: id, transaccionCodigo: code} = read({transaccionId: text, transaccionCodigo: text})
  if (!findOperation({world, user}, id, order)) {
    const operation: Operation = {code, order}
    const own = idFromPhone(user, id)
    user.walletOperations.set(id, operation)
    world.clock.after(1.2, () => {
      // Meanwhile something else may have been paid under this id.
      operation.end = world.ledger.find(own) ? {reason: takenId, screen: '1'} : carryOut(own)
    })
  }
  return result({estado: 'OK', descripcion: 'Operación ingresada'})
}

/** The operation that was begun before with this order; an id that has served for anything else is refused. */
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
