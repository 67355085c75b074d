import {expect, test} from 'vitest'
import {destinationOption, recipient, termsVersions, transfer} from '../../src/features/remittances/remittanceRecords'
import {list, record} from '../../src/values/records'
import {runBackend} from '../test/backend'

const backend = runBackend()

const ask = async (phone: number, operation: string) => {
  const customer = await backend.phone().signIn({phone})
  const {data} = await customer.channel('pagoserviciosinput', operation)
  return data as {status_code: string; data: unknown}
}

test('the app can read what it is told of transfers abroad', async () => {
  const ana = (operation: string) => ask(56911111111, operation)
  expect(list(recipient)((await ana('remesas_destinatarios_get')).data)).toMatchObject([
    {nombre_destinatario: 'Rosa', modalidad_destinatario: 'bankAccount'},
  ])
  const {modalidades} = record({modalidades: list(destinationOption)})((await ana('remesas_modalidades_get')).data)
  expect(modalidades.map(option => [option.label_pais, !!option.banner])).toEqual([
    ['Perú', false],
    ['Colombia', true],
  ])
  const {item} = record({item: list(transfer)})((await ana('remesas_transacciones_get')).data)
  expect(item).toMatchObject([{estado_remesa: 'successful', estado_remesa_codigo: 'green'}])
})

test.each([
  ['who has accepted the terms', 56911111111, '200'],
  ['who has not', 56922222222, '201'],
])('%s', async (_, phone, status) => {
  const answer = await ask(phone, 'remesas_ingreso_get')
  expect(answer.status_code).toBe(status)
  expect(termsVersions(answer.data).version_tyc_remesas_orvel).toBe(1)
})
