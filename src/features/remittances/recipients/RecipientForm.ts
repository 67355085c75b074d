import {makeAutoObservable} from 'mobx'
import {generateTransactionId} from '@/network/transactionId'
import {
  destinationKey,
  nameKeys,
  type AllowedValue,
  type DestinationOption,
  type FormFieldSpec,
  type Recipient,
  type RecipientFormData,
} from '../remittanceRecords'
import type {FormAnswers, RecipientAnswers} from '../remittancesApi'

export type FormGroup = keyof RecipientFormData

/** The groups of fields, in the order of the form's steps. */
const formGroups = ['personales', 'direccion', 'bancario'] as const
const schemaKeys = {personales: 'PERSONAL', direccion: 'DIRECCION', bancario: 'BANCARIO'} as const

/** Keys of the fields for which the app has special rules. */
export const fieldKeys = {
  ...nameKeys,
  documentType: 'Cdtr.Id.PrvtId.Othr.SchmeNm.Cd',
  id: 'Cdtr.Id.PrvtId.Othr.Id',
  phone: 'Cdtr.CtctDtls.PhneNb',
  bank: 'CdtrAgt.FinInstnId.BICFI',
  accountType: 'CdtrAcct.Tp.Cd',
  account: 'CdtrAcct.Id.Othr.Id',
}

/** Fields whose options are sent by their code. */
export const codedKeys = [fieldKeys.documentType, fieldKeys.bank, fieldKeys.accountType]

const patterns = {
  email: /^[a-zA-Z0-9._%+-]+@[a-zA-Z0-9.-]+\.[a-zA-Z]{2,}$/,
  phone: /^\+[0-9]*$/,
  venezuelanId: /^[VE]\d+$/,
}

export class RecipientField {
  text = ''
  /** The code of the chosen option. */
  code = ''
  private isChecked = false
  /** `saved` before the user's changes. The back end may write the same value with spaces or in lower case. */
  private restored = ''

  constructor(
    readonly spec: FormFieldSpec,
    private form: RecipientForm,
  ) {
    makeAutoObservable<this, 'form'>(this, {spec: false, form: false}, {autoBind: true})
  }

  get allowed(): AllowedValue[] {
    return this.spec.validaciones.valores_permitidos
  }

  get isCoded() {
    return codedKeys.includes(this.spec.key)
  }

  /** The allowed length, where it depends on the type of document. */
  private get rule() {
    return this.spec.validaciones.largo_dinamico?.find(({key}) => key === this.form.documentType)
  }

  /** Longer input is cut off. */
  get maxLength() {
    const {key, tipo, validaciones} = this.spec
    if (key === fieldKeys.id && this.rule) return this.rule.max_length || undefined
    // The length counts the digits alone, without the letter in front.
    const letters = tipo === 'venezuelaIdNumber' ? 1 : 0
    return validaciones.max_length ? validaciones.max_length + letters : undefined
  }

  /** The error message for the text. Empty when the text is valid. */
  get complaint(): string {
    const {tipo, validaciones} = this.spec
    const {mandatorio, min_length: min, max_length: max} = validaciones
    const text = this.text.trim()
    if (!mandatorio && !text) return ''
    if (this.allowed.length) return text.length < Math.max(1, min) ? 'Debes seleccionar una opción' : ''
    if (tipo === 'email' && !patterns.email.test(text)) return 'Formato de correo inválido, debe contener @'
    if (tipo === 'phoneNumber' && !patterns.phone.test(text)) {
      return 'Formato de teléfono inválido, debe comenzar con +'
    }
    const {rule} = this
    if (rule && text.length < rule.min_length) {
      return `Ingrese mínimo ${rule.min_length} caracteres con máximo de ${rule.max_length}`
    }
    if (rule && text.length > rule.max_length) return `El máximo de caracteres es ${rule.max_length}`
    if (!text && min < 2) return 'Ingrese mínimo 1 carácter'
    if (text.length < min) return `Ingrese mínimo ${min} caracteres`
    const isWrongId = tipo === 'venezuelaIdNumber' && !patterns.venezuelanId.test(text)
    return isWrongId ? `Debe empezar con V o E, seguido de ${min} u ${max} números` : ''
  }

  /** The error message, once the user has left the field or wants to continue. */
  get error() {
    return this.isChecked ? this.complaint : ''
  }

  /** Whether the field allows the button to be enabled. Other errors are shown when it is pressed. */
  get isFilled() {
    const {key, validaciones} = this.spec
    const text = this.text.trim()
    if (!validaciones.mandatorio) return true
    if (key === fieldKeys.id && this.form.option.pais_destino === 'VEN') return patterns.venezuelanId.test(text)
    if (key === fieldKeys.phone && !patterns.phone.test(text)) return false
    return text.length >= validaciones.min_length
  }

  type(text: string) {
    this.text = text
  }

  pick({key, value}: AllowedValue) {
    this.code = key
    this.text = value
  }

  check() {
    this.isChecked = true
  }

  /** Sets a saved value: an option's code or a text. */
  restore(value: string) {
    const picked = this.isCoded ? this.allowed.find(({key}) => key === value) : undefined
    if (picked) this.pick(picked)
    else if (!this.isCoded) this.text = value
    this.restored = this.saved
  }

  get isChanged() {
    return this.saved !== this.restored
  }

  /** The value as it is saved: an option's code or a text. */
  get saved(): string {
    const {answer = ''} = this
    return typeof answer === 'string' ? answer : answer.key
  }

  /** The value that is sent. `undefined` when no option was chosen. */
  get answer(): FormAnswers[string] | undefined {
    const text = this.text.trim()
    if (this.isCoded) return this.code ? {key: this.code, value: text} : undefined
    return this.spec.key === fieldKeys.account ? text.replace(/\s/g, '').toUpperCase() : text
  }
}

/** The form for a recipient's data, whose fields depend on the destination. */
export class RecipientForm {
  readonly groups: Record<FormGroup, RecipientField[]>
  /** Used for all attempts to save, so that the recipient is not created twice. */
  private readonly newId = generateTransactionId()

  constructor(
    readonly option: DestinationOption,
    private recipient?: Recipient,
  ) {
    const fieldsOf = (group: FormGroup) =>
      option.formulario_destinatario[schemaKeys[group]].map(spec => new RecipientField(spec, this))
    this.groups = {
      personales: fieldsOf('personales'),
      direccion: fieldsOf('direccion'),
      bancario: fieldsOf('bancario'),
    }
    makeAutoObservable<this, 'recipient'>(this, {groups: false, option: false, recipient: false}, {autoBind: true})
    if (recipient) this.restore(recipient.datos_formulario)
    else this.pickWhereThereIsNoChoice()
  }

  /** Groups that have fields. */
  get filledGroups(): FormGroup[] {
    return formGroups.filter(group => this.groups[group].length)
  }

  get documentType() {
    return this.groups.personales.find(({spec}) => spec.key === fieldKeys.documentType)?.code ?? ''
  }

  get hasWrongId() {
    return formGroups.some(group => this.groups[group].some(({spec, error}) => spec.key === fieldKeys.id && !!error))
  }

  isFilled(groups: readonly FormGroup[] = formGroups) {
    return groups.every(group => this.groups[group].every(field => field.isFilled))
  }

  /** Shows the errors of a group. Returns `true` when there are none. */
  check(group: FormGroup): boolean {
    for (const field of this.groups[group]) field.check()
    return this.groups[group].every(({complaint}) => !complaint)
  }

  /** Returns the label of a chosen option, for analytics. */
  labelOf(key: string) {
    return formGroups.flatMap(group => this.groups[group]).find(({spec, code}) => spec.key === key && code)?.text
  }

  get answers(): RecipientAnswers {
    return {
      personales: answersOf(this.groups.personales),
      direccion: answersOf(this.groups.direccion),
      bancario: answersOf(this.groups.bancario),
    }
  }

  /** Returns the recipient that the form describes. One that exists keeps the name in the list. */
  toRecipient(): Recipient {
    const {personales, direccion, bancario} = this.answers
    const datos_formulario = {
      personales: savedPairs(personales),
      direccion: savedPairs(direccion),
      bancario: savedPairs(bancario),
    }
    if (this.recipient) return {...this.recipient, datos_formulario}
    const name = (key: string) => datos_formulario.personales.find(pair => pair.key === key)?.value ?? ''
    return {
      pais_destino_modalidad_destino_moneda_destino: destinationKey(this.option),
      destinatario_id: this.newId,
      nombre_destinatario: name(fieldKeys.firstName),
      apellido_destinatario: name(fieldKeys.lastName),
      moneda_destino: this.option.moneda_destino,
      modalidad_destinatario: this.option.modalidad_destino,
      datos_formulario,
    }
  }

  /** Takes over what was saved elsewhere since the form was opened, except in fields that the user has changed. */
  mergeChanges(latest: Recipient) {
    for (const group of formGroups) {
      for (const field of this.groups[group]) {
        const saved = latest.datos_formulario[group].find(({key}) => key === field.spec.key)
        if (!field.isChanged) field.restore(saved?.value ?? '')
      }
    }
    this.recipient = latest
  }

  private restore(saved: RecipientFormData) {
    for (const group of formGroups) {
      for (const {key, value} of saved[group]) {
        for (const field of this.groups[group]) if (field.spec.key === key) field.restore(value)
      }
    }
  }

  private pickWhereThereIsNoChoice() {
    for (const field of formGroups.flatMap(group => this.groups[group])) {
      const [only, ...others] = field.allowed
      if (only && !others.length) field.pick(only)
    }
  }
}

const answersOf = (fields: RecipientField[]): FormAnswers =>
  Object.fromEntries(fields.flatMap(({spec, answer}) => (answer === undefined ? [] : [[spec.key, answer] as const])))

const savedPairs = (answers: FormAnswers) =>
  Object.entries(answers).map(([key, answer]) => ({key, value: typeof answer === 'string' ? answer : answer.key}))
