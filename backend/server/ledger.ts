import {createHash} from 'node:crypto'
import {isDeepStrictEqual} from 'node:util'
import {HttpError} from './answers'

interface Transaction {
  id: string
  at: number
  /** The purpose, as the feature names it. */
  kind: string
  /** Pesos that are added to accounts such as "wallet:ana", or subtracted when negative. */
  movements: {account: string; pesos: number}[]
}

/**
 * Returns the ledger's id for an id that was created on a phone. It contains the user's id, because phones of two users may
 * create the same id.
 */
export const idFromPhone = (user: {id: string}, id: string) => `${user.id}:${id}`

const authorisations = ['data_billetera', 'dataBilletera']

/**
 * Returns a text that is the same for a repeated order, and differs for any other. It ignores the wallet's authorisation,
 * which is new in each request.
 */
export function fingerprintOf(order: object): string {
  const json = JSON.stringify(order, (key, value: unknown) => (authorisations.includes(key) ? undefined : value))
  return createHash('sha256').update(json).digest('hex')
}

/** All transactions of money. Each id counts once, and only for the accounts and pesos of its first use. */
export class Ledger {
  private transactions = new Map<string, Transaction>()

  constructor(private now: () => number) {}

  /** "taken": the id belongs to another payment. */
  stateOf({id, movements}: Pick<Transaction, 'id' | 'movements'>): 'new' | 'done' | 'taken' {
    const known = this.transactions.get(id)
    if (!known) return 'new'
    return isDeepStrictEqual(known.movements, movements) ? 'done' : 'taken'
  }

  /** Carries out the transaction, or returns the earlier one with this id. */
  post(transaction: Omit<Transaction, 'at'>): {transaction: Transaction; isNew: boolean} {
    const known = this.transactions.get(transaction.id)
    if (this.stateOf(transaction) === 'taken') throw new HttpError(409)
    if (known) return {transaction: known, isNew: false}
    const posted = {...transaction, at: this.now()}
    this.transactions.set(posted.id, posted)
    return {transaction: posted, isNew: true}
  }

  find = (id: string) => this.transactions.get(id)
  /** Returns whether one of these accounts has paid anything under this id. */
  hasPaid = (id: string, accounts: string[]) =>
    this.all().some(
      ({id: known, movements}) =>
        (known === id || known.endsWith(`:${id}`)) && movements.some(({account}) => accounts.includes(account)),
    )
  all = () => [...this.transactions.values()]

  /** Returns the account's transactions, newest first. */
  of(account: string): Transaction[] {
    return [...this.transactions.values()]
      .filter(({movements}) => movements.some(movement => movement.account === account))
      .reverse()
  }

  balance(account: string): number {
    const movements = [...this.transactions.values()].flatMap(transaction => transaction.movements)
    return movements.filter(movement => movement.account === account).reduce((sum, {pesos}) => sum + pesos, 0)
  }
}
