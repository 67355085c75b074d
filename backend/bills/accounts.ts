/*
 * Answers the requests about a user's bill accounts: the company catalogue, debt lookups, and
 * saving, renaming and deleting. A lookup turns the request into a company and an identifier,
 * checks both, and has `describeAccount` compute the debts at that moment; a kept account stores
 * no amounts. Kept accounts live in `user.bills.accounts`, where company and identifier together
 * tell one from another. Where results should vary, a hash of the text decides, so the same
 * question gets the same answer.
 */
import {isValidRut} from '@/values/rut'
import {list, or, record, text} from '@/values/records'
import {accepted, refused, result} from '../server/answers'
import type {Answer, UserCall} from '../server/feature'
import {link} from '../server/links'
import type {World} from '../server/world'
import {companies, companyNamed, describeCompany, findCompany, isHighway, type Company} from './companies'
import {accountKey, debtsOf, describeAccount, numberFor, type Account} from './debts'

export interface KeptAccount extends Account {
  alias: string
  /**
   * Milliseconds; `describeAccount` turns them into seconds for `fecha_inscripcion`.
   */
  savedAt: number
}

/** Fees by payment method, in thousandths of a bill: the regular one and the one that is charged now. */
export const fees = {
  ONECLICK: {comision_base: 15, comision_actual: 10},
  BILLETERA: {comision_base: 15, comision_actual: 0},
}

export const listCompanies = () =>
  result({
    convenios: companies.map(describeCompany),
    terminos_condiciones: link('/resources/terminos/cuentas.html'),
    version_tyc: 1,
  })

/**
 * The kept account is passed twice: as the account itself, and as the source of `alias` and
 * `savedAt`.
 */
export const listAccounts = ({world, user, now}: UserCall) =>
  result({
    cuentas: user.bills.accounts.map(account => describeAccount(world, user.id, account, now(), account)),
    comisiones: fees,
  })

const question = {
  companyCode: text,
  queryData: list(record({identifierValue: text})),
  alias: or(text, ''),
  tipo_consulta: text,
}

export async function getDebt(call: UserCall): Promise<Answer> {
  const {world, user, now, read} = call
  const {companyCode, queryData, alias, tipo_consulta} = read(question)
  const company = findCompany(companyCode)
  // Only the first identifier counts. Trimming and upper case make " ab1234" and "AB1234" the same
  // account; a missing one becomes an empty text, which is too short for a customer number.
  const identifier = queryData[0]?.identifierValue.trim().toUpperCase() ?? ''
  if (company?.habit === 'slow') await later(world, 4)
  // This comes before the identifier is checked, so a company that is down gives the same answer
  // for every identifier.
  if (company?.habit === 'down') {
    return complaint('500', `${company.name} no responde`, 'Inténtalo más tarde. Tu cuenta sigue igual.')
  }
  const account = company && isCustomer(company, identifier) && {company, identifier}
  if (!account) return complaint('400', 'No encontramos tu cuenta', 'Revisa los datos e inténtalo de nuevo.')

  const known = keptAccount(call, account)
  // An account that is already kept shows its own alias and date; a new one shows the alias from
  // the request.
  const told = describeAccount(world, user.id, account, now(), known ?? {alias})
  if (!told.deudas.length) {
    const respuesta_usuario = {
      user_message: 'Tu cuenta no tiene deuda',
      user_message_sub: '¿Quieres guardarla para próximos pagos?',
    }
    // 206 tells the app that the account exists but owes nothing. It is not saved here; the user
    // is asked first.
    return accepted({status_code: '206', data: {...told, respuesta_usuario}})
  }
  // A new account with a debt is saved at once, because the user wants to pay it.
  if (tipo_consulta === 'DEUDA') keep(call, account, alias)
  return result(told)
}

/**
 * The code goes into the body of an accepted answer, so the app gets the texts to show along with
 * it.
 */
const complaint = (status_code: string, user_message: string, user_message_sub: string) =>
  accepted({status_code, data: {user_message, user_message_sub}, error: {technical_message: user_message}})

/**
 * Waits on the world's clock rather than on a timer of its own, so the wait follows simulated
 * time.
 */
const later = (world: World, seconds: number) => new Promise<void>(go => world.clock.after(seconds, go))

/** Numbers that end in 000 don't exist, and some RUTs have no contract with some highways. */
function isCustomer(company: Company, identifier: string): boolean {
  if (company.identifier !== 'rut') return identifier.length >= 6 && !identifier.endsWith('000')
  // A highway knows a RUT unless the hash of both is divisible by 3. Other companies that use RUTs
  // accept every valid one.
  return isValidRut(identifier) && (!isHighway(company) || numberFor(company.id + identifier) % 3 > 0)
}

/** Lists the accounts of a RUT. RUTs with a 0 before the check digit have none. */
export function listAccountsOfRut({world, user, now, read}: UserCall) {
  const {identifiers} = read({identifiers: list(record({identifierValue: text}))})
  const rut = identifiers[0]?.identifierValue ?? ''
  if (!isValidRut(rut)) return refused('El RUT no es válido', '400')
  // The character before the check digit decides: for 156428175 it is 7, so the search goes on.
  if (rut.at(-2) === '0') return result([])
  // About one in nine companies with customer or contract numbers matches, and those with a habit
  // are left out. The numbers made by `numberOf` end in 1, so they pass `isCustomer` when the user
  // saves them.
  const theirs = companies
    .filter(({id, identifier, habit}) => isByNumber[identifier] && !habit && numberFor(rut + id) % 9 === 0)
    .map(company => ({company, identifier: numberOf(rut, company)}))
  // This one is a candidate for every RUT, but the filter below drops it, like the others, when
  // nothing is owed.
  const allTags = {company: companyNamed('Pago Total TAG'), identifier: rut}
  return result(
    [...theirs, allTags]
      .filter(account => debtsOf(world, account, now()).length > 0)
      .map(account => describeAccount(world, user.id, account, now())),
  )
}

const isByNumber = {customer: true, contract: true, phone: false, rut: false}

/** Returns a customer number with seven digits that exists. */
const numberOf = (rut: string, {id}: Company) => String(1_000_001 + (numberFor(id + rut) % 899_999) * 10)

export function keepAccounts(call: UserCall) {
  const {cuentas} = call.read({
    cuentas: list(record({convenio_id: text, identifier_value: text, alias: or(text, '')})),
  })
  for (const {convenio_id, identifier_value, alias} of cuentas) {
    const company = findCompany(convenio_id)
    if (!company || !isCustomer(company, identifier_value)) return refused('No pudimos guardar una de las cuentas')
    // Saving the same account again adds no second entry, so the app can repeat the request.
    keep(call, {company, identifier: identifier_value}, alias)
  }
  return accepted({status_code: '200', user_message: 'Cuentas guardadas'})
}

const keptAccount = ({user}: UserCall, account: Account) =>
  user.bills.accounts.find(kept => accountKey(kept) === accountKey(account))

/**
 * A known account keeps its place and its date. Only a non-empty alias replaces the old one, so a
 * lookup without an alias doesn't erase the user's name for it.
 */
function keep(call: UserCall, account: Account, alias: string) {
  const known = keptAccount(call, account)
  if (!known) call.user.bills.accounts.push({...account, alias, savedAt: call.now()})
  else if (alias) known.alias = alias
}

/**
 * Must have the same format as `convenio_id_usuario_id_identifier_value` in `describeAccount`,
 * because the app sends that text back to rename or delete an account.
 */
const idOf = (userId: string, {company, identifier}: Account) => `${company.id}_${userId}_${identifier}`

export function renameAccount({user, read}: UserCall) {
  const {convenio_id_usuario_id_identifier_value: id, alias} = read({
    convenio_id_usuario_id_identifier_value: text,
    alias: text,
  })
  const account = user.bills.accounts.find(kept => idOf(user.id, kept) === id)
  if (!account) return refused('No encontramos esta cuenta', '404')
  // Spaces are trimmed before the cut, so they don't use up the 40 characters.
  account.alias = alias.trim().slice(0, 40)
  return accepted({status_code: '200'})
}

/** Deleting an account that is already gone succeeds, too. */
export function deleteAccount({user, read}: UserCall) {
  const {convenio_id_usuario_id_identifier_value: id} = read({convenio_id_usuario_id_identifier_value: text})
  user.bills.accounts = user.bills.accounts.filter(kept => idOf(user.id, kept) !== id)
  return accepted({status_code: '200'})
}
