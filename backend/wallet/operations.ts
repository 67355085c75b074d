import {or, text} from '../../src/values/records'
import {HttpError, refused, result} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {tellMovement, type WalletMovement} from './movements'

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
  user: User
  code: string
  end?: End
}

declare module '../server/world' {
  interface World {
    /** What moves money in or out of wallets, by the id that the app gave it. */
    walletOperations: Map<string, Operation>
  }
}

export const operations: Feature = {
  seed(world) {
    world.walletOperations = new Map()
  },
}

/**
 * Takes an operation on, which `carryOut` ends a moment later. One that is known goes on as it was: the app may not have
 * heard the answer.
 */
export function startOperation({world, user, read}: UserCall, carryOut: (id: string) => End) {
  const {transaccionId: id, transaccionCodigo: code} = read({transaccionId: text, transaccionCodigo: text})
  const known = world.walletOperations.get(id)
  if (known && known.user !== user) throw new HttpError(400)
  if (!known) {
    const operation: Operation = {user, code}
    world.walletOperations.set(id, operation)
    world.clock.after(1.2, () => (operation.end = carryOut(id)))
  }
  return result({estado: 'OK', descripcion: 'Operación ingresada'})
}

export function tellOperation({world, user, read}: UserCall) {
  const {transaccionId: id, transaccionCodigo: code} = read({transaccionId: text, transaccionCodigo: or(text, '')})
  const operation = world.walletOperations.get(id)
  if (operation?.user !== user || operation.code !== code) return refused('No encontramos esta operación.', '404')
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
