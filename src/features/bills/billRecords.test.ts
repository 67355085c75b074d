import {expect, test} from 'vitest'
import {readDebtQueryAnswer, readHistoryPage} from './billRecords'
import {sumOfMonth} from './history/historyGroups'
import {UserAccount} from './UserAccount'

const debt = {debtId: 'all', amount: 3000, expirationDate: '05/03', details: [{value: 'Deuda total', label: ''}]}
const account = {
  convenio_id_usuario_id_identifier_value: 'luz_1_77',
  convenio_id: 'luz',
  convenio_nombre: 'Luz',
  identifier_value: '77',
  monto_deuda_total: 3000,
  deudas: [debt],
}

test.each([
  ['all data', {}, '200', 'updated', 3000],
  ['a debt without its id', {deudas: [debt, {...debt, debtId: undefined}]}, '200', 'notUpdated', 0],
  ['no debts', {deudas: undefined}, '200', 'notUpdated', 0],
  ['no total', {monto_deuda_total: undefined}, '200', 'notUpdated', 0],
  ['nothing owed', {monto_deuda_total: 0, deudas: undefined}, '200', 'updatedWithoutChanges', 0],
  ['code 206', {monto_deuda_total: undefined}, '206', 'updatedWithoutChanges', 0],
])('a debt query with %s in its response', (_, change, code, status, pesos) => {
  const found = UserAccount.found(readDebtQueryAnswer(code, {...account, ...change}))
  expect(found).toMatchObject({updatedStatus: status, monto: pesos, isToPay: pesos > 0})
})

test('an account that a search by RUT finds with a total of 0 owes nothing', () => {
  const none = readDebtQueryAnswer('200', {...account, monto_deuda_total: 0, deudas: []}).account
  expect(new UserAccount(none).updatedStatus).toBe('updatedWithoutChanges')
})

test('an account without a debt is saved with a debt of 0', () => {
  const found = UserAccount.found(
    readDebtQueryAnswer('206', {...account, monto_deuda_total: undefined, deudas: undefined}),
  )
  expect(found.toRecord()).toMatchObject({monto_deuda_total: 0, deudas: []})
})

const day = new Date('2026-03-20T12:00:00')
const paid = {transaccion_id: '1', fecha_transaccion: day.getTime() / 1000, monto: 1000, estado_cierre: 'CERRADA_OK'}

test.each([
  ['all data', {}, {count: 2, spent: 2000}],
  ['the same payment twice', {transaccion_id: '1'}, {count: 1, spent: 1000}],
  ['a payment without its amount', {monto: undefined}, {count: 2, spent: undefined}],
  ['a payment that can’t be read', {fecha_transaccion: undefined}, {}],
])('the sum of a month whose history has %s', (_, change, total) => {
  const {item, hasGaps} = readHistoryPage({item: [paid, {...paid, transaccion_id: '2', ...change}]})
  expect(sumOfMonth(item, day, hasGaps ? day.getTime() / 1000 : 0)).toEqual(total)
})

test.each([
  ['CERRADA_OK', 'ok', true],
  ['cerrada_nok', 'nok', true],
  ['PROCESANDO', 'processing', false],
  // Shown as not paid, although the payment may still succeed.
  ['INICIADA', 'nok', false],
])('a payment with the state %s', (estado_cierre, state, hasEnded) => {
  expect(readHistoryPage({item: [{...paid, estado_cierre}]}).item).toMatchObject([{state, hasEnded}])
})
