import {makeAutoObservable} from 'mobx'
import {userDataState} from '@/session/appState'
import {typedPhone, wholePhone} from '@/values/phones'
import {formatRut, isValidRut, stripRutPunctuation, typedRut} from '@/values/rut'
import {BankAccountPicks, type BankOption} from './BankAccountPicks'
import type {TransferBankAccount} from './bankAccountsApi'

const maxRutLength = 9

/** Accepts longer domains than `isValidEmail`, such as "alumnos.universidadmayor.cl". */
const mailPattern =
  /^([^<>()[\]\\.,;:\s@"]+(\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/

/** The form for a recipient and their bank account. */
export class RecipientForm {
  name = ''
  rut = ''
  mail = ''
  alias = ''
  /** Nine digits, without the country code. */
  phone = ''
  readonly picks: BankAccountPicks

  constructor(
    banks: BankOption[],
    /** A stored account, whose owner and number can't be changed. */
    readonly known?: TransferBankAccount,
    /** `keepsRutError` shows the error of a wrong RUT until a valid one is typed, also after clearing the field. */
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

  /** Formats a valid RUT with dots and hyphen, and removes them from an invalid one. */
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

  /** Returns the phone number with its country code. Empty for an incomplete number and for the user's own. */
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
    return this.mail && !mailPattern.test(this.mail) ? 'Email inválido' : ''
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
