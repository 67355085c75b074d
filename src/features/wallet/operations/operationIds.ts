import {generateTransactionId} from '../../../network/transactionId'

/** Two ids name an operation of the wallet; the second one is shorter. */
export const newOperationId = () => `${generateTransactionId()} ${generateTransactionId().slice(0, 30)}`

/** As the wallet wants to hear them. */
export function namesOf(id: string) {
  const [transaccionId, transaccionCodigo] = id.split(' ')
  return {transaccionId, transaccionCodigo}
}
