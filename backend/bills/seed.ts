/*
 * Gives two users saved bill accounts with their debts, and gives ana a history of payments as
 * well. A table of accounts drives the loop, which puts the account on the user and the months
 * owed in the world, keyed by company and number. The payments are derived from the accounts
 * already stored on the user, so that step has to come after the loop.
 */
import {day, momentsBefore} from '../server/dates'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {companyNamed} from './companies'
import {accountKey} from './debts'

/** An account: its company, number, alias and months with a debt. */
type Line = [company: string, identifier: string, alias: string, owed: number]

const accounts: Record<'ana' | 'bruno', Line[]> = {
  ana: [
    ['Energía del Maipo', '4410287', 'Luz de la casa', 1],
    ['Aguas Andinas', '1530942', 'Agua', 2],
    ['Red Nativa', 'RN204417', '', 1],
    ['Autopista Costanera Capital', '156428175', 'TAG', 1],
    ['Gas Cordillera', '7702139', 'Gas', 0],
    ['Telefonía Sur Andina', '922334455', 'Casa de mamá', 1],
  ],
  bruno: [
    ['Luz del Valle', '5518820', 'Departamento', 1],
    ['Seguros El Roble', 'SR880412', 'Seguro del auto', 1],
    ['Fibra Austral', 'FA301177', 'Internet', 1],
  ],
}

export function fillBills(world: World) {
  for (const name of ['ana', 'bruno'] as const) {
    const user = world.people[name]
    for (const [company, identifier, alias, owed] of accounts[name]) {
      const account = {company: companyNamed(company), identifier}
      user.bills.accounts.push({...account, alias, savedAt: world.clock.now() - 200 * day})
      world.bills.owed.set(accountKey(account), owed)
    }
  }
  rememberPayments(world.people.ana, world.clock.now())
}

const methods = ['Orvel Pay 1111', 'Visa Crédito 6623']

/** Adds payments of the present month and the four before. One payment was refused. */
function rememberPayments(user: User, now: number) {
  const momentOf = momentsBefore(now)
  // The index below counts these filtered accounts, not the saved ones. It decides the moment,
  // amount and method of a payment, and which one is refused.
  const paying = user.bills.accounts.filter(({company}) => !company.habit)
  for (let month = 1; month <= 5; month++) {
    paying.forEach(({company, identifier, alias}, index) => {
      const at = momentOf(month - 1, 0.8 - index * 0.07)
      // The factor runs from 0.8 to 1.16, and the result is rounded to tens of pesos. For month 1
      // and index 0, 7 % 10 / 25 adds 0.28, so a usual 20,000 becomes 21,600.
      const bill = Math.round((company.usual * (0.8 + ((month * 7 + index * 5) % 10) / 25)) / 10) * 10
      const method = methods[(month + index) % methods.length]!
      const id = `pago-${month}-${index}-${user.phone}`
      user.bills.payments.push({
        id,
        debtId: '',
        company,
        identifier,
        alias,
        at,
        pesos: method.startsWith('Visa') ? Math.trunc(bill * 1.01) : bill,
        bill,
        method,
        ...(month === 1 && index === 3 && {refusal: 'Tu banco rechazó el pago. No te cobramos.'}),
        confirmedAt: at,
      })
    })
  }
  user.bills.payments.sort((one, other) => other.at - one.at)
}
