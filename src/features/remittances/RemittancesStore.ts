import {makeAutoObservable} from 'mobx'
import {perUser} from '../../session/perUser'
import type {DestinationOption, Recipient, TermsVersions, Transfer} from './remittanceRecords'

const unaccepted = ['201', '206']

/** What the pages on transfers abroad share. */
class RemittancesStore {
  recipients: Recipient[] = []
  options: DestinationOption[] = []
  selectedOption: DestinationOption | undefined
  movements: Transfer[] = []
  terms: TermsVersions | undefined
  awarenessStatus = ''

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** Whether the terms have been accepted. */
  get isRemittancesAwarenessDone() {
    return !unaccepted.includes(this.awarenessStatus)
  }

  setRecipients(recipients: Recipient[]) {
    this.recipients = recipients
  }

  setMovements(movements: Transfer[]) {
    this.movements = movements
  }

  setOptions(options: DestinationOption[]) {
    this.options = options
  }

  setAwareness(status: string, terms: TermsVersions) {
    this.awarenessStatus = status
    this.terms = terms
  }

  selectOption(option: DestinationOption | undefined) {
    this.selectedOption = option
  }

  /** Where the last transfer went; else what is suggested, or the first. */
  selectDefaultDestinationOption() {
    const [first] = this.options
    const suggested = this.options.find(({sugerido}) => sugerido === 1)
    const fallback = suggested && suggested.estado !== 'deleted' ? suggested : first
    const [last] = this.movements
    if (!last) return this.selectOption(first)
    const lastOption = this.options.find(option => idOf(option) === idOf(last))
    this.selectOption(lastOption && lastOption.estado !== 'deleted' ? lastOption : fallback)
  }
}

const idOf = (one: {pais_destino_modalidad_destino_moneda_destino: string}) =>
  one.pais_destino_modalidad_destino_moneda_destino

export const remittances = perUser(() => new RemittancesStore())
