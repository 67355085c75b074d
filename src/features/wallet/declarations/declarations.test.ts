/*
 * Checks the rules for files and origins in the form, the reading of the wallet's answer and the
 * count of days left. One form with a fake picker serves several tests: `attach` hands it the
 * files one after the other and returns the last message shown to the user.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {OrvelToastController} from '@/design/toast'
import type {PickedFile} from '@/platform/storage/files'
import {daysLeft} from './daysLeft'
import {DeclarationForm, otherOrigin} from './DeclarationForm'
import {readDeclarations} from './declarationsApi'

vi.mock('../WalletStore', () => ({}))
vi.mock('../walletApi', () => ({}))
vi.mock('@/design/toast', () => ({OrvelToastController: {show: vi.fn()}}))

const megabytes = 1024 * 1024
const file = (name: string, size = 1): PickedFile => ({name, size, uri: name})

let picked: PickedFile | undefined
const form = new DeclarationForm(async () => picked)
const attach = async (...files: (PickedFile | undefined)[]) => {
  // The loop assigns to the outer `picked`, which the fake picker returns when it is called. Each
  // file has to be awaited before the next one takes its place.
  for (picked of files) await form.attach()
  return vi.mocked(OrvelToastController.show).mock.lastCall?.[0]
}

// Clearing the mocks keeps a message of the previous test from being read as the result of this
// one, and `start` empties the shared form.
beforeEach(() => {
  vi.clearAllMocks()
  form.start({formularioId: '1'} as never)
})

// The first two rows lie on either side of the size limit, and the first also has its extension in
// capitals. `undefined` is a picker that was closed without a choice: no message and no file.
test.each([
  [file('sueldo.PDF', 20 * megabytes), 'Archivo seleccionado exitosamente.', 1],
  [file('sueldo.pdf', 20 * megabytes + 1), 'El archivo seleccionado excede el tamaño máximo de 20 MB.', 0],
  [file('sueldo.docx'), 'Tienes que elegir un archivo válido.', 0],
  [undefined, undefined, 0],
])('the user reads whether a chosen file is accepted: %j', async (chosen, message, count) => {
  expect(await attach(chosen)).toBe(message)
  expect(form.files).toHaveLength(count)
})

test('each file can be added once, up to five files', async () => {
  expect(await attach(file('1.png'), file('1.png'))).toBe('El archivo ya fue seleccionado.')
  await attach(file('2.png'), file('3.png'), file('4.png'), file('5.png'))
  expect(await attach(file('6.png'))).toBe('Has alcanzado el límite máximo de 5 archivos.')
  // Removing a file frees a place, and the new one goes to the end.
  form.remove(form.files[0]!)
  await attach(file('6.png'))
  expect(form.files.map(({name}) => name)).toEqual(['2.png', '3.png', '4.png', '5.png', '6.png'])
})

test('a later tap opens the picker again, because old browsers don’t report that it was closed', () => {
  vi.useFakeTimers()
  const pick = vi.fn(() => new Promise<undefined>(() => {}))
  const open = new DeclarationForm(pick)
  // The taps come at 0, 300 and 2300 ms. The picker never answers, so `isPicking` stays true: the
  // second tap falls within the first second and is ignored, the third opens the picker again.
  for (const pause of [0, 300, 2000]) {
    vi.advanceTimersByTime(pause)
    void open.attach()
  }
  vi.useRealTimers()
  expect(pick).toHaveBeenCalledTimes(2)
})

test('"Otro" needs a description', () => {
  form.choose(otherOrigin)
  form.typeOther('  ')
  expect(form.origin).toBe('')
  form.typeOther(' Venta de un cuadro ')
  expect(form.origin).toBe('Otro: Venta de un cuadro')
  form.choose('Sueldo')
  expect(form.origin).toBe('Sueldo')
})

// The declaration's 90,000 wins over the transaction's 250,000, while the title comes from the
// transaction. An amount that is no number becomes `undefined`, and 'tres' is left out because it
// has no `formVersionId`.
test('keys of a declaration take precedence over those of its transaction, and only its ids are required', () => {
  const transaction = {origenTitulo: 'Abono', monto: 250_000, fechaVencimientoEpoch: 2, fechaCreacionEpoch: 1}
  const due = {formularioId: 'uno', formVersionId: 3, glosaTransaccion: transaction, monto: 90_000, isReintentado: true}
  const bare = {formularioId: 'dos', formVersionId: 3, glosaTransaccion: null, monto: 'mucho'}
  const [first, second, ...others] = readDeclarations([due, bare, {formularioId: 'tres'}])
  expect(first).toMatchObject({formularioId: 'uno', monto: 90_000, origenTitulo: 'Abono', correccionMsg: ''})
  expect(second).toMatchObject({formularioId: 'dos', monto: undefined, fechaVencimientoEpoch: undefined})
  expect(others).toEqual([])
})

// A list in which no entry can be read must fail as a missing list does, or the user would be told
// that nothing is due.
test.each([[undefined], [[{formularioId: 'tres'}]]])('%j is an error, and not an empty list', answer => {
  expect(() => readDeclarations(answer)).toThrow()
})

// The due date is cut back to midnight before the difference is truncated. From the morning of 1
// January to the start of 14 January there are 12 days and some hours, hence 12; to the start of 2
// January there are only hours, hence 0.
test.each([
  [new Date(2027, 0, 14, 18), 12],
  [new Date(2027, 0, 2, 18), 0],
  [new Date(2027, 0, 1, 18), 0],
  [new Date(2026, 11, 30, 18), -2],
])('on the morning of 1 January, a declaration that is due on %j leaves %i days', (due, days) => {
  expect(daysLeft(due.getTime() / 1000, new Date(2027, 0, 1, 10))).toBe(days)
})
