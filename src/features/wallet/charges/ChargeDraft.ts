import {makeAutoObservable, observableRef} from 'mobx'
import {firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {splitChargeAmount, validateChargeAmount, type Participant} from './chargeAmount'

/** A charge that the user is preparing: contacts, amount and message. Each page has its own. */
export class ChargeDraft {
  includesMe = false
  pesos = 0
  /** An amount that is not possible is only reported once the user has typed one. */
  hasTyped = false
  message = ''

  constructor(public contacts: Participant[] = []) {
    makeAutoObservable(this, {contacts: observableRef}, {autoBind: true})
  }

  private get me(): Participant {
    const {nombre, apellido} = userDataState.current.usuario
    return {name: `${nombre} ${apellido}`, phone: userDataState.phone ?? '', isMe: true}
  }

  get participants(): Participant[] {
    return this.includesMe ? [...this.contacts, this.me] : this.contacts
  }

  get summary() {
    return validateChargeAmount(this.pesos, this.participants)
  }

  get shares() {
    return splitChargeAmount(this.pesos, this.participants)
  }

  has({phone}: Participant) {
    return this.contacts.some(contact => contact.phone === phone)
  }

  /** Adds a contact, or removes one that is already chosen. */
  toggle(contact: Participant) {
    const {name, phone} = contact
    if (this.has(contact)) {
      this.contacts = this.contacts.filter(chosen => chosen.phone !== phone)
    } else {
      this.contacts = [...this.contacts, {name, phone}]
      firebaseGenericTag('billetera_agenda_seleccionar')
    }
  }

  includeMe(isIncluded: boolean) {
    this.includesMe = isIncluded
    if (isIncluded) firebaseGenericTag('billetera_cobrar_incluirse')
  }

  setPesos(pesos: number) {
    this.pesos = pesos
    this.hasTyped = true
  }

  setMessage(text: string) {
    this.message = text
  }
}
