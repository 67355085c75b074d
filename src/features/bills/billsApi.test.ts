/*
 * Checks how response bodies become answers in `billsApi`, with `signedJsonPost` replaced by a
 * mock, so that nothing reaches the network. Each test first sets the next body through `respond`
 * and then makes the request.
 */
import {expect, test, vi} from 'vitest'
import {signedJsonPost} from '@/network/apiClient'
import {fetchCurrentDebt, getUserAccounts} from './billsApi'
import {accountRecord} from './testAccounts'

vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))

const respond = (data: object) =>
  vi.mocked(signedJsonPost).mockResolvedValue({statusCode: 200, jsonResponse: {statusCode: '200', data}} as never)

const fees = {comision_base: 0, comision_actual: 0}

// Missing `cuentas` count as an empty list as long as the fees are there. A body with neither
// can't be told from a failed response, so it must end as `lost`.
test.each([
  ['without accounts', {comisiones: {ONECLICK: fees, BILLETERA: fees}}, {kind: 'answer', data: {cuentas: []}}],
  ['with nothing at all', {}, {kind: 'lost'}],
])('a response %s', async (_, data, answer) => {
  respond({status_code: '200', data})
  expect(await getUserAccounts()).toMatchObject(answer)
})

const request = {
  type: 'homeDebt',
  alias: 'Casa',
  agreementId: 'luz',
  agreementName: 'Luz',
  modalityId: 'M1',
  identifierName: '',
  identifierValue: '77',
  termsVersion: 1,
} as const

test.each([
  ['a debt', 1000, '200'],
  ['that there is no debt', 0, '206'],
])('an account keeps its names when the company only returns %s', async (_, pesos, statusCode) => {
  // These undefined values are spread last, so they replace the record's own names and only the
  // request can supply them.
  const names = {alias: undefined, convenio_nombre: undefined, modality_id: undefined}
  respond({data: {...accountRecord('luz', pesos), ...names}})
  expect(await fetchCurrentDebt(request)).toMatchObject({
    kind: 'answer',
    data: {statusCode, account: {alias: 'Casa', convenio_nombre: 'Luz', modality_id: 'M1'}},
  })
})
