import {day} from '../server/dates'
import type {World} from '../server/world'
import {modalityOf, type Company} from './companies'

/** A company's customer. Every user who knows the identifier can query and pay the debts. */
export interface Account {
  company: Company
  identifier: string
}

declare module '../server/world' {
  interface World {
    bills: {
      /** When the seed's latest bills were issued. Months are counted from then, so debts don't depend on today's date. */
      latestAt: number
      /** Paid months, by account. */
      paid: Set<string>
      /** When an account was last paid. */
      paidAt: Map<string, number>
      /** Months with a debt in the seed, by account. */
      owed: Map<string, number>
    }
  }
}

export const accountKey = ({company, identifier}: Account) => `${company.id}:${identifier}`
const billId = (account: Account, month: number) => `${accountKey(account)}:${month}`

const monthMs = 30 * day
/** Days from a bill to its due date, which differ by company. */
const daysToPay = ({company}: Account) => 18 + (numberFor(company.id) % 20)

/** Month 0 is the latest one of the seed. */
const issuedAt = ({bills}: World, month: number) => bills.latestAt + month * monthMs
const latestMonth = ({bills}: World, now: number) => Math.floor((now - bills.latestAt) / monthMs)

/** Returns a hash, which is always the same for one text. */
export function numberFor(text: string): number {
  let hash = 2_166_136_261
  for (const letter of text) hash = Math.imul(hash ^ letter.codePointAt(0)!, 16_777_619) >>> 0
  return hash
}

function pesosOf(account: Account, month: number) {
  const share = 0.75 + (numberFor(billId(account, month)) % 50) / 100
  return Math.round((account.company.usual * share) / 10) * 10
}

function monthsOwedAtFirst(world: World, account: Account) {
  const key = accountKey(account)
  return world.bills.owed.get(key) ?? [0, 1, 1, 1, 1, 2][numberFor(key) % 6]!
}

/** Returns the months whose bill is unpaid. Each account gets one bill a month. */
function openMonths(world: World, account: Account, now: number): number[] {
  const first = 1 - monthsOwedAtFirst(world, account)
  return Array.from({length: Math.max(0, latestMonth(world, now) - first + 1)}, (_, index) => first + index).filter(
    month => !world.bills.paid.has(billId(account, month)),
  )
}

interface Debt {
  months: number[]
  debtId: string
  amount: number
  dueAt: number
  words: string
}

/** Returns the total debt and, if it covers several months, the overdue part, too. */
export function debtsOf(world: World, account: Account, now: number): Debt[] {
  const months = openMonths(world, account, now)
  const debt = (chosen: number[], words: string): Debt => ({
    months: chosen,
    debtId: `${accountKey(account)}:${chosen.join('+')}`,
    amount: chosen.reduce((sum, month) => sum + pesosOf(account, month), 0),
    dueAt: issuedAt(world, chosen.at(-1)!) + daysToPay(account) * day,
    words,
  })
  if (!months.length) return []
  const all = debt(months, 'Deuda total')
  return months.length === 1 ? [all] : [all, debt(months.slice(0, -1), 'Deuda vencida')]
}

export function markPaid(world: World, account: Account, months: number[], now: number) {
  for (const month of months) world.bills.paid.add(billId(account, month))
  world.bills.paidAt.set(accountKey(account), now)
}

const dayFormat = new Intl.DateTimeFormat('es-CL', {timeZone: 'America/Santiago'})
const dayText = (at: number) => dayFormat.format(at)

const recently = 3 * day

/** Returns an account with its debts, as all responses contain it. */
export function describeAccount(
  world: World,
  usuario_id: string,
  account: Account,
  now: number,
  {alias = '', savedAt = 0} = {},
) {
  const {company, identifier} = account
  const debts = debtsOf(world, account, now)
  const paidAt = world.bills.paidAt.get(accountKey(account)) ?? -Infinity
  return {
    convenio_id_usuario_id_identifier_value: `${company.id}_${usuario_id}_${identifier}`,
    identifier_value: identifier,
    usuario_id,
    convenio_nombre: company.name,
    monto_deuda_total: debts[0]?.amount ?? 0,
    estado: 'ACTIVA',
    alias,
    externalRequestId: `solicitud-${numberFor(accountKey(account))}`,
    externalClientId: `cliente-${identifier}`,
    convenio_id: company.id,
    modality_id: modalityOf(company),
    operation_id: `operacion-${numberFor(accountKey(account)) % 1_000_000}`,
    cliente_id: identifier,
    deudas: debts.map(({debtId, amount, dueAt, words}) => ({
      debtId,
      currency: 'CLP',
      amount,
      minAmount: amount,
      maxAmount: amount,
      expirationDate: `${dueAt < now ? 'Venció' : 'Vence'} el ${dayText(dueAt)}`,
      amountType: 'CLOSED',
      expired: dueAt < now,
      details: [{label: 'Detalle', value: words}],
    })),
    transaccion_id: '',
    transaccion_principal_id: '',
    version_tyc: 1,
    fecha_inscripcion: Math.floor(savedAt / 1000),
    fecha_consulta: Math.floor(now / 1000),
    cantidad_consulta: 1,
    pagada_recientemente: now - paidAt < recently,
  }
}
