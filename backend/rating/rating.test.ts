/*
 * Checks through HTTP calls of a signed-in phone that the grade decides the next action, and that
 * a stored rating shows up in both the transaction history and the receipt. Each test signs in
 * anew on the one backend that the file starts.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'

const backend = runBackend()

test('a low grade leads to the support, a high one to an invitation; the signature covers the query', async () => {
  const phone = await backend.phone().signIn()
  const path = 'telefono/telefono/personas/evaluacion?codigoEmpresa=TINDRA&tipo=COMPRA&nota='
  const actionAt = async (grade: number) => (await phone.get('rating', path + grade)).data.accion
  expect(await actionAt(2)).toMatchObject({id: 'SOPORTE'})
  expect(await actionAt(7)).toMatchObject({id: 'REFERIDOS'})
  // Path and grade equal those of the accepted request above. The differing third argument alone
  // must turn the answer into a 401.
  expect((await phone.get('rating', `${path}7`, '{}')).status).toBe(401)
})

test('the history and the receipt contain the rating', async () => {
  const phone = await backend.phone().signIn()
  const history = async () => {
    const {transacciones} = (await phone.people('telefono/personas/transaccionesconsulta')).data
    return transacciones as {codigoTx: string; codigoEmpresa: string; evaluacion: {nota: number}}[]
  }
  const [{codigoTx, codigoEmpresa}] = (await history()) as [Awaited<ReturnType<typeof history>>[0]]
  await phone.call('POST', 'loyalty', 'evaluacion/crea', {codigoTx, nota: 6, opcion: ''})
  // The second entry still reads 0, so rating one transaction must leave its neighbour as it was.
  expect((await history()).slice(0, 2).map(({evaluacion}) => evaluacion.nota)).toEqual([6, 0])
  const receipt = await phone.people('telefono/personas/transaccionesconsultadetalle', {codigoTx, codigoEmpresa})
  expect(receipt.data.transaccion).toMatchObject({Evaluacion: 6})
  const unknown = await phone.call('POST', 'loyalty', 'evaluacion/crea', {codigoTx: 'nobody-7', nota: 6, opcion: ''})
  expect(unknown.body).toMatchObject({statusCode: '404'})
})
