import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {isValidEmail} from '@/values/inputChecks'
import {typedPhone, wholePhone} from '@/values/phones'
import {formatRut, isValidRut, stripRutPunctuation, typedRut} from '@/values/rut'
import {BankAccountPicks, type BankOption} from './BankAccountPicks'
import type {TransferBankAccount} from './bankAccountsApi'

const maxRutLength = 9

/** Somebody to whom money is to be sent, and their account at a bank. */
export class RecipientForm {
  name = ''
  rut = ''
  mail = ''
  alias = ''
  /** Nine digits. */
  phone = ''
  readonly picks: BankAccountPicks

  constructor(
    banks: BankOption[],
    /** An account that is kept already: whose it is, and its number, cannot be changed. */
    readonly known?: TransferBankAccount,
    /** Some forms go on complaining of a wrong RUT that has been cleared, until there is a right one. */
    private readonly options: {keepsRutError?: boolean} = {},
  ) {
    this.picks = new BankAccountPicks(banks)
    if (known) this.fill(known)
    makeAutoObservable(this, {known: false, picks: false}, {autoBind: true})
  }

  private fill({nombre, rut, mail, alias, idBanco, tipoCuentaId, numeroCuenta}: TransferBankAccount) {
    Object.assign(this, {name: nombre, rut: formatRut(rut), mail, alias})
    const {picks} = this
    picks.pickBank(picks.banks.findIndex(({id}) => id === idBanco))
    picks.pickAccountType(picks.accountTypes.findIndex(({id}) => String(id) === tipoCuentaId))
    picks.setAccountNumber(numeroCuenta)
  }

  private hadWrongRut = false

  setName(text: string) {
    this.name = text
  }

  /** Puts dots and hyphen into a whole one, and takes them out of one that is not right. */
  setRut(text: string) {
    const typed = typedRut(text)
    const plain = stripRutPunctuation(typed)
    this.rut = plain.length > maxRutLength ? typed : isValidRut(plain) ? formatRut(plain) : plain
    this.hadWrongRut = this.rut ? !this.isRutRight : this.hadWrongRut && !!this.options.keepsRutError
  }

  setMail(text: string) {
    this.mail = text
  }

  setAlias(text: string) {
    this.alias = text
  }

  setPhone(text: string) {
    this.phone = typedPhone(text)
  }

  /** As the wallet writes it; empty without a whole one. The person's own is nobody else's. */
  get knownPhone() {
    const phone = wholePhone(this.phone)
    return phone === userDataState.phone ? '' : phone
  }

  get phoneError() {
    return this.phone && !wholePhone(this.phone) ? 'Ingresa los 9 dígitos de un celular' : ''
  }

  get isRutRight() {
    const plain = stripRutPunctuation(this.rut)
    return plain.length <= maxRutLength && isValidRut(plain)
  }

  get rutError() {
    return this.hadWrongRut ? 'Rut inválido' : ''
  }

  get mailError() {
    return this.mail && !isValidEmail(this.mail.toLowerCase()) ? 'Email inválido' : ''
  }

  get isPersonComplete() {
    return !!this.name.trim() && this.isRutRight && !this.mailError && !this.phoneError
  }

  get account(): TransferBankAccount {
    const {selectedBank: bank, selectedAccountType: type, accountNumber} = this.picks
    return {
      idDatosBancarios: this.known?.idDatosBancarios ?? '',
      rut: this.known?.rut ?? this.rut,
      tipoCuenta: type.name,
      tipoCuentaId: String(type.id),
      idBanco: bank.id,
      banco: bank.name,
      nombre: this.name.trim(),
      alias: this.alias,
      numeroCuenta: accountNumber,
      mail: this.mail,
      logo: bank.imageUrl,
    }
  }
}
