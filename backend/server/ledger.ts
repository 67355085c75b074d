import {isDeepStrictEqual} from 'node:util'
import {HttpError} from './answers'

interface Transaction {
  id: string
  at: number
  /** What it was for, in the words of the feature that made it. */
  kind: string
  /** Pesos into (or, negative, out of) accounts such as "wallet:ana". */
  movements: {account: string; pesos: number}[]
}

/** An id that a person's phone has made up, as the ledger knows it: it meets nobody else's. */
export const idFromPhone = (user: {id: string}, id: string) => `${user.id}:${id}`

/** All money that ever moved. Each transaction id counts once, and only for the accounts and pesos of its first use. */
export class Ledger {
  private transactions = new Map<string, Transaction>()

  constructor(private now: () => number) {}

  /** "taken": under this id something else has been paid. */
  stateOf({id, movements}: Pick<Transaction, 'id' | 'movements'>): 'new' | 'done' | 'taken' {
    const known = this.transactions.get(id)
    if (!known) return 'new'
    return isDeepStrictEqual(known.movements, movements) ? 'done' : 'taken'
  }

  /** The transaction under this id: a new one, or the one that already happened. */
  post(transaction: Omit<Transaction, 'at'>): {transaction: Transaction; isNew: boolean} {
    const known = this.transactions.get(transaction.id)
    if (this.stateOf(transaction) === 'taken') throw new HttpError(409)
    if (known) return {transaction: known, isNew: false}
    const posted = {...transaction, at: this.now()}
    this.transactions.set(posted.id, posted)
    return {transaction: posted, isNew: true}
  }

  find = (id: string) => this.transactions.get(id)
  /** Whether one of these accounts has moved money under an id, whatever it was for. */
  hasPaid = (id: string, accounts: string[]) =>
    this.all().some(
      ({id: known, movements}) =>
        (known === id || known.endsWith(`:${id}`)) && movements.some(({account}) => accounts.includes(account)),
    )
  all = () => [...this.transactions.values()]

  /** Newest first. */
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
