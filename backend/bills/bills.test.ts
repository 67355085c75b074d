/*
 * Tests bills against a running backend, from two sides. The first three tests send operations
 * directly, through the helpers that `enter` returns for a signed-in phone; the last one runs the
 * app's own functions and its store, with `askAs` as the connection. Amounts and debt ids are read
 * from responses before they are paid, since the backend refuses any that don't match. `hurry`
 * moves the time on where bills or confirmations depend on it.
 */
import {expect, test, vi} from 'vitest'
import {deleteAccount, keepAccounts, renameAccount} from '@/features/bills/billChanges'
import {consultDebtByRut} from '@/features/bills/billsApi'
import {bills} from '@/features/bills/BillsStore'
import {UserAccount} from '@/features/bills/UserAccount'
import {resultOf} from '@/network/operation'
import {askAs} from '@test/askAs'
import {runBackend} from '../test/backend'

// Vitest moves this call above the imports, so the app's modules get the mock from the start.
vi.mock('@/network/apiClient', () => ({signedJsonPost: vi.fn()}))

const backend = runBackend()

type Debt = {debtId: string; amount: number}
type Account = {
  convenio_id: string
  convenio_nombre: string
  identifier_value: string
  monto_deuda_total: number
  deudas: Debt[]
}
type Answer = {status_code: string; data: unknown}

async function enter(phone = 56911111111) {
  const customer = await backend.phone().signIn({phone})
  const ask = async (operation: string, body = {}) =>
    (await customer.channel('pagoserviciosinput', operation, body)).data as unknown as Answer
  const accounts = async () =>
    ((await ask('cuentas_cuentasusuario_get', {estado: 'ACTIVA'})).data as {cuentas: Account[]}).cuentas
  // Computes the total as the backend does, with the card's fee and discount truncated separately:
  // 18,410 gives 18,410 + 276 - 92 = 18,594. Any other total is refused.
  const pay = (id: string, {convenio_id, identifier_value}: Account, {debtId, amount}: Debt, form: string) =>
    ask('motorpagocuentas_inicio_post', {
      pagos: [
        {
          transaccion_id: id,
          debtId,
          convenio_id,
          alias: '',
          identifierValue: identifier_value,
          monto: amount + Math.trunc(0.015 * amount) - Math.trunc(0.005 * amount),
          monto_sin_comision: amount,
        },
      ],
      forma_pago_id: form,
    })
  // Gives `undefined` for an unknown id, because that refusal carries no list of payments.
  const outcome = async (id: string) => {
    const {data} = await ask('motorpagocuentas_transaccion_get', {pagos: [{transaccion_id: id}]})
    return (data as {code: string}[] | undefined)?.[0]?.code
  }
  return {
    ask,
    accounts,
    pay,
    outcome,
    named: async (name: string) => (await accounts()).find(one => one.convenio_nombre === name)!,
  }
}

test('a bill can be paid only once; a month later there is a new one', async () => {
  const {named, pay, outcome} = await enter()
  const water = await named('Aguas Andinas')
  // Needs an account with at least two unpaid months; with a single one there is no overdue part.
  const [total, overdue] = water.deudas
  expect(total!.amount).toBeGreaterThan(overdue!.amount)
  await pay('pago-a', water, overdue!, 'tarjeta-ana-1')
  // The same id with the same content is a repeated order: it succeeds without a second payment.
  // With another card, the content differs and the id is refused.
  expect((await pay('pago-a', water, overdue!, 'tarjeta-ana-1')).status_code).toBe('200')
  expect((await pay('pago-a', water, overdue!, 'tarjeta-ana-2')).status_code).toBe('400')
  expect(await outcome('pago-a')).toBe('OK')
  // The bill is refused a second time, alone and as a part of the total debt.
  await pay('pago-b', water, overdue!, 'tarjeta-ana-1')
  // The total was read before the overdue part was paid. Its debt id names months that are no
  // longer all open, so nothing matches it.
  await pay('pago-c', water, total!, 'tarjeta-ana-1')
  expect(await Promise.all(['pago-b', 'pago-c'].map(outcome))).toEqual(['NOK', 'NOK'])
  const rest = await named('Aguas Andinas')
  expect(rest.monto_deuda_total).toBe(total!.amount - overdue!.amount)
  await pay('pago-d', rest, rest.deudas[0]!, 'tarjeta-ana-1')
  expect((await named('Aguas Andinas')).deudas).toEqual([])
  // A month has 30 days here and the seed's latest bill is 10 days old, so 42 days after it
  // exactly one new bill has been issued.
  await backend.phone().hurry(32 * 24 * 3600)
  expect((await named('Aguas Andinas')).deudas).toHaveLength(1)
})

test('each bill has its own result: a refusal takes no money, and a slow company confirms later', async () => {
  const {named, pay, outcome} = await enter(56922222222)
  // The first company refuses every payment and the second confirms after a minute. The third has
  // no habit, so its refusal comes from the other card.
  for (const [id, company] of [
    ['uno', 'Seguros El Roble'],
    ['dos', 'Fibra Austral'],
    ['tres', 'Luz del Valle'],
  ] as const) {
    const account = await named(company)
    await pay(id, account, account.deudas[0]!, id === 'tres' ? 'tarjeta-bruno-2' : 'tarjeta-bruno-1')
  }
  expect(await Promise.all(['uno', 'dos', 'tres'].map(outcome))).toEqual(['NOK', 'PROCESANDO', 'NOK'])
  // The refused bill is still open.
  expect((await named('Seguros El Roble')).deudas).toHaveLength(1)
  // One second more than the 60 that a slow company takes.
  await backend.phone().hurry(61)
  expect(await outcome('dos')).toBe('OK')
  expect(await outcome('nunca')).toBeUndefined()
})

test('an account with a debt is saved when the user looks it up, and one without a debt only on request', async () => {
  const {ask, accounts} = await enter(56944444444)
  const look = (companyCode: string, identifierValue: string) =>
    ask('cuentas_consultadeuda_post', {companyCode, queryData: [{identifierValue}], tipo_consulta: 'DEUDA'})
  const answers = new Map<string, Account>()
  // Whether a number has a debt depends on its hash, so consecutive numbers are tried until both
  // status codes have turned up.
  for (let number = 1_234_501; answers.size < 2; number++) {
    const {status_code, data} = await look('CL-S-00001', String(number))
    answers.set(status_code, data as Account)
  }
  expect([...answers.keys()].sort()).toEqual(['200', '206'])
  // Lookups without a debt must have saved nothing, or an account with a total of 0 would be in
  // the list.
  expect((await accounts()).every(({monto_deuda_total}) => monto_deuda_total > 0)).toBe(true)
  const before = (await accounts()).length
  // A lookup's answer can be sent back as it is: it contains the company's id, the identifier and
  // the alias that saving reads.
  await ask('cuentas_inscribir_post', {cuentas: [answers.get('206')]})
  expect(await accounts()).toHaveLength(before + 1)
  expect((await look('CL-S-00001', '1234000')).status_code).toBe('400')
})

test('accounts are saved, renamed and deleted although the responses are lost', async () => {
  // The pattern picks the operations that save, rename and delete, whose responses get lost;
  // lookups still get theirs.
  await askAs(backend.phone(), 56911111111, operation => /_(inscribir|editar|eliminar)_/.test(operation))
  const found = resultOf(await consultDebtByRut('156428175', 1))!.map(record => new UserAccount(record))
  expect(await keepAccounts(found)).toMatchObject({kind: 'answer'})
  expect(bills().accounts).toEqual(expect.arrayContaining(found))

  const [{userAccountId: id}] = found as [UserAccount]
  expect(await renameAccount(id, 'Casa')).toMatchObject({kind: 'answer'})
  expect(found[0]!.alias).toBe('Casa')
  expect(await deleteAccount(id)).toMatchObject({kind: 'answer'})
  // The store must drop the very object that the lookup created, since `toContain` compares by
  // identity.
  expect(bills().accounts).not.toContain(found[0])
  // The app still shows the account, which was deleted on another phone.
  await askAs(backend.phone(), 56911111111)
  // With responses arriving again, the backend's refusal reaches the user as a message.
  expect(await renameAccount(id, 'Mía')).toMatchObject({kind: 'refused', message: 'No encontramos esta cuenta'})
})
