import {expect, test} from 'vitest'
import {destinations} from '../../../../backend/remittances/destinations'
import {destinationKey, destinationOption} from '../remittanceRecords'
import {fieldKeys, RecipientField, RecipientForm} from './RecipientForm'

const optionOf = (key: string) =>
  destinations.map(one => destinationOption(one)).find(one => destinationKey(one) === key)!
const peru = optionOf('PER_BANK_ACCOUNT_PEN')
const venezuela = optionOf('VEN_CASH_PICKUP_USD')

function fieldOf(form: RecipientForm, key: string) {
  return Object.values(form.groups)
    .flat()
    .find(({spec}) => spec.key === key)!
}

function pick(form: RecipientForm, key: string, code: string) {
  const field = fieldOf(form, key)
  field.pick(field.allowed.find(value => value.key === code)!)
}

const mail = 'Cdtr.CtctDtls.EmailAdr'
test.each([
  [fieldKeys.firstName, '', 'Ingrese mínimo 2 caracteres'],
  [fieldKeys.firstName, ' Ro ', ''],
  [fieldKeys.phone, '51987654321', 'Formato de teléfono inválido, debe comenzar con +'],
  [fieldKeys.phone, '+51987', 'Ingrese mínimo 9 caracteres'],
  [mail, '', ''],
  [mail, 'rosa@correo', 'Formato de correo inválido, debe contener @'],
  [fieldKeys.bank, '', 'Debes seleccionar una opción'],
])('%s "%s": %s', (key, text, complaint) => {
  const field = fieldOf(new RecipientForm(peru), key)
  field.type(text)
  expect(field.error).toBe('')
  field.check()
  expect(field.error).toBe(complaint)
})

test('a mandatory field without a minimum length asks for one character', () => {
  const form = new RecipientForm(peru)
  const {spec} = fieldOf(form, fieldKeys.lastName)
  const field = new RecipientField({...spec, validaciones: {...spec.validaciones, min_length: 0}}, form)
  expect(field.complaint).toBe('Ingrese mínimo 1 carácter')
  field.type('O')
  expect(field.complaint).toBe('')
})

test('the allowed length of a number depends on the type of document', () => {
  const form = new RecipientForm(peru)
  const id = fieldOf(form, fieldKeys.id)
  id.type('4055667')
  pick(form, fieldKeys.documentType, 'CE')
  expect([id.maxLength, id.complaint]).toEqual([12, 'Ingrese mínimo 9 caracteres con máximo de 12'])
  pick(form, fieldKeys.documentType, 'DNI')
  expect([id.maxLength, id.complaint]).toEqual([8, 'Ingrese mínimo 8 caracteres con máximo de 8'])
})

test('in Venezuela the number begins with a letter', () => {
  const form = new RecipientForm(venezuela)
  const id = fieldOf(form, fieldKeys.id)
  id.type('18224510')
  expect(id.isFilled).toBe(false)
  expect(id.complaint).toBe('Debe empezar con V o E, seguido de 6 u 8 números')
  for (const number of ['V182245', 'V18224510']) {
    id.type(number.slice(0, id.maxLength))
    expect([id.text, id.isFilled, id.complaint]).toEqual([number, true, ''])
  }
})

test('a saved recipient fills the form, and is sent unchanged', () => {
  const form = new RecipientForm(peru)
  for (const field of Object.values(form.groups).flat()) field.type('123456789')
  pick(form, fieldKeys.documentType, 'PAS')
  pick(form, fieldKeys.bank, 'INTIPEPL')
  fieldOf(form, fieldKeys.account).type('0021 9100 ab')
  // No type of account was chosen.
  expect(form.answers.bancario).toEqual({
    [fieldKeys.bank]: {key: 'INTIPEPL', value: 'Caja Inti'},
    [fieldKeys.account]: '00219100AB',
  })
  pick(form, fieldKeys.accountType, 'SVGS')

  const saved = form.toRecipient()
  const again = new RecipientForm(peru, saved)
  expect(again.answers).toEqual(form.answers)
  fieldOf(again, fieldKeys.firstName).type('Otra')
  expect(again.toRecipient()).toMatchObject({
    destinatario_id: saved.destinatario_id,
    nombre_destinatario: saved.nombre_destinatario,
  })
})

test('a change keeps the account number that another phone has corrected since the form was opened', () => {
  const form = new RecipientForm(peru)
  for (const field of Object.values(form.groups).flat()) field.type('123456789')
  pick(form, fieldKeys.bank, 'INTIPEPL')
  const saved = form.toRecipient()
  saved.datos_formulario.bancario.find(({key}) => key === fieldKeys.account)!.value = '123 456 789'
  const [here, there] = [new RecipientForm(peru, saved), new RecipientForm(peru, saved)]
  fieldOf(there, fieldKeys.account).type('987654321')
  fieldOf(there, fieldKeys.phone).type('+51911111111')
  fieldOf(here, fieldKeys.phone).type('+51922222222')
  here.mergeChanges(there.toRecipient())
  expect([fieldOf(here, fieldKeys.account).text, fieldOf(here, fieldKeys.phone).text]).toEqual([
    '987654321',
    '+51922222222',
  ])
})

test('the only option of a field is preselected', () => {
  const form = new RecipientForm(optionOf('ARG_BANK_ACCOUNT_ARS'))
  expect(form.answers.personales[fieldKeys.documentType]).toEqual({key: 'DNI', value: 'DNI'})
})
