import {makeAutoObservable} from 'mobx'
import type {RegulatoryData} from '../walletData'
import {otherOccupation} from '../search/searchPages'

const noNumber = 'S/N'

export type ContactData = Pick<RegulatoryData, 'numeroDireccion' | 'profesionOtroFlag' | 'numeroDpto'> & {
  direccion: string
  profesion: string
}

/** Returns the house number of an address such as "Av. Central 455, Maipú". */
export function streetNumberFromAddress(address: string): string {
  const [street = '', ...town] = address.split(',')
  const last = street.trim().split(' ').at(-1) ?? ''
  return town.length && /^\d+$/.test(last) ? last : ''
}

/** The form for address and occupation. */
export class ContactDataForm {
  address: string
  number: string
  hasNoNumber: boolean
  flat: string
  /** An occupation of the list, or `otherOccupation`. */
  occupation: string
  typedOccupation: string

  constructor({direccion = '', profesion = '', ...stored}: Omit<RegulatoryData, 'requiereActualizar'>) {
    this.address = direccion
    this.flat = stored.numeroDpto
    this.occupation = stored.profesionOtroFlag ? otherOccupation : profesion
    this.typedOccupation = stored.profesionOtroFlag ? profesion : ''
    this.hasNoNumber = stored.numeroDireccion === noNumber
    this.number = this.hasNoNumber ? '' : stored.numeroDireccion
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get isOtherOccupation() {
    return this.occupation === otherOccupation
  }

  get canConfirm() {
    const doesSomething = this.isOtherOccupation ? this.typedOccupation.trim() : this.occupation
    return !!this.address && !!doesSomething && (this.hasNoNumber || !!this.number.trim())
  }

  /** Sets only the address. The number has a field of its own. */
  setAddress(address: string) {
    this.address = address
  }

  /** Sets the address, and takes the house number from it. A number that was typed before the first address stays. */
  chooseAddress(address: string) {
    if (address === this.address) return
    const typed = this.address ? '' : this.number
    this.address = address
    this.number = streetNumberFromAddress(address) || typed
    if (this.number) this.hasNoNumber = false
  }

  setNumber(number: string) {
    this.number = number
  }

  toggleNoNumber() {
    this.hasNoNumber = !this.hasNoNumber
    if (this.hasNoNumber) this.number = ''
  }

  setFlat(flat: string) {
    this.flat = flat
  }

  chooseOccupation(occupation: string) {
    this.occupation = occupation
    if (!this.isOtherOccupation) this.typedOccupation = ''
  }

  typeOccupation(occupation: string) {
    this.typedOccupation = occupation
  }

  get data(): ContactData {
    return {
      direccion: this.address,
      numeroDireccion: this.hasNoNumber ? noNumber : this.number.trim(),
      profesion: this.isOtherOccupation ? this.typedOccupation.trim() : this.occupation,
      profesionOtroFlag: this.isOtherOccupation,
      numeroDpto: this.flat.trim(),
    }
  }
}
