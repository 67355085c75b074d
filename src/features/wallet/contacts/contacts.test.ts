/*
 * Tests the cleaning of phone numbers, the synchronisation with the wallet and the agenda's view.
 * The synchronisation runs with its real SQL on a database in memory, while the address book, the
 * wallet's responses and the stored session are replaced. Tests set the address book and the
 * responses first, then start a synchronisation and check the messages sent or the contacts
 * stored. The view's tests pass plain contacts and need none of this.
 */
import Database from 'better-sqlite3'
import {beforeEach, expect, test, vi} from 'vitest'
import {memoryDatabase} from '@test/database'
import type {ApiResult} from '@/network/wallet'
import {preferences} from '@/platform/preferences'
import {dropUser} from '@/session/perUser'
import {AgendaView, type AgendaContact} from './Agenda'
import {isImportableContact, normalisePhoneNumbers} from './contactNumbers'

/**
 * Hoisted because vi.mock factories run before the file's ordinary constants exist.
 */
const mocks = vi.hoisted(() => ({
  contacts: [] as {id: string; name: string; phones: string[]}[],
  opens: true,
  wallet: vi.fn<(message: {codigoAnterior: string; contactos: {contactoTelefono: string}[]}) => Promise<ApiResult>>(),
}))

let file = new Database(':memory:')
// Reads file and opens at each call, so a test gets the database that beforeEach made and can make
// opening fail midway.
vi.mock('@/platform/storage/database', () => ({
  openDatabase: async () => (mocks.opens ? memoryDatabase(file) : Promise.reject(new Error('no database'))),
  leaveDatabase: async () => {},
}))
vi.mock('@/platform/phone/contacts', () => ({
  addressBook: {permission: async () => 'granted', read: async () => mocks.contacts},
}))
// Hands over the function itself, so it must be reset between tests and not replaced.
vi.mock('@/network/wallet', () => ({walletGatewayRequest: mocks.wallet}))
vi.mock('@/session/keys/walletSession', () => ({isWalletSessionStored: async () => true}))

// As typed, 056912345678 has twelve digits and a leading zero and would be refused, so wholePhone
// has to drop the zero. The seven digits of 2345678 are left out.
test.each([
  [['+56 9 1234 5678', '56912345678'], ['56912345678']],
  [['912345678', '(56) 9 1234 5678', '+56-912345678', '0 9 1234 5678', ''], ['56912345678']],
  [
    ['+56 2 2345 6789', '+51 987 654 321', '2345678'],
    ['56223456789', '51987654321'],
  ],
  [['056912345678'], ['56912345678']],
])('of the numbers %j the wallet accepts %j', (typed, known) => expect(normalisePhoneNumbers(typed)).toEqual(known))

test.each([
  ['Span', ['1'], false],
  ['Ana', [], false],
  ['Spam', ['1'], true],
])('%s with the numbers %j', (name, phones, isKept) => {
  expect(isImportableContact({id: '1', name, phones})).toBe(isKept)
})

/**
 * Builds an accepted response from a map of numbers to wallet states. A null state makes an entry
 * unreadable, and estadoCcLocal applies to each entry.
 */
const answer = (codigoAnterior?: string, states: Record<string, number | null> = {}, estadoCcLocal?: number) => {
  const contactos = Object.entries(states).map(([contactoTelefono, estadoBilletera]) => ({
    contactoTelefono,
    estadoBilletera,
    estadoCcLocal,
  }))
  const jsonResponse = {data: {statusCode: '200', data: {codigoAnterior, contactos}}}
  return {hasError: false, jsonResponse} as unknown as ApiResult
}

/**
 * Imports after resetModules, so each test that calls this starts with fresh module state, such as
 * the opened database.
 */
const load = async () => {
  const {ContactsSync} = await import('./ContactsSync')
  const {readAgendaContacts, keepTypedContact} = await import('./contactsDb')
  const turn = async () => {
    const sync = new ContactsSync()
    const calls = mocks.wallet.mock.calls.length
    sync.start()
    // The pass is also undefined before it begins, so without this wait the next one could succeed
    // at once.
    await vi.waitFor(() => expect(mocks.wallet.mock.calls.length).toBeGreaterThan(calls))
    await vi.waitFor(async () => expect((sync as unknown as {pass?: unknown}).pass).toBeUndefined())
    // Stops the loop, or a failed synchronisation would be tried again after ten seconds.
    sync.dispose()
    return mocks.wallet.mock.calls.slice(calls).map(([message]) => message)
  }
  return {turn, readAgendaContacts, keepTypedContact}
}

/**
 * Gives eleven digits, such as 56900000001 for 1, which pass the check for accepted numbers.
 */
const phoneOf = (index: number) => String(56900000000 + index)
/**
 * The name doubles as the id, so a test of renaming has to keep the old id.
 */
const person = (name: string, index: number) => ({id: name, name, phones: [phoneOf(index)]})

beforeEach(async () => {
  vi.resetModules()
  dropUser()
  file = new Database(':memory:')
  // Without a stored code, the first message carries '0'.
  await preferences.remove('contactsLastSyncCode')
  mocks.wallet.mockReset()
})

test('only new and renamed contacts are sent; contacts that are deleted on the phone are deleted here, too', async () => {
  const {turn, readAgendaContacts, keepTypedContact} = await load()
  mocks.wallet.mockResolvedValueOnce(answer('7', {[phoneOf(1)]: 1}))
  mocks.contacts = [person('Ana', 1), person('Luis', 2)]
  expect(await turn()).toMatchObject([{codigoAnterior: '0', contactos: [{nombre: 'Ana'}, {nombre: 'Luis'}]}])
  // Typed contacts are stored with can_delete 0, so Pedro survives the next reading while Luis,
  // who is missing from it, is deleted.
  await keepTypedContact('Pedro', '123456785')

  mocks.wallet.mockResolvedValue(answer('8'))
  mocks.contacts = [person('Ana', 1)]
  await turn()
  expect((await readAgendaContacts()).map(({name, hasWallet}) => [name, hasWallet])).toEqual([
    ['Ana', true],
    ['Pedro', false],
  ])

  // The id stays and the name differs, which sets sync_status back to 0 for this row alone.
  mocks.contacts = [{...person('Ana', 1), name: 'Anita'}]
  expect(await turn()).toMatchObject([{codigoAnterior: '8', contactos: [{nombre: 'Anita'}]}])
})

test('a large address book is sent in batches; when the wallet requests all contacts again, they are sent once more and not endlessly', async () => {
  const {turn} = await load()
  mocks.contacts = Array.from({length: 450}, (_, index) => person(`Persona ${index}`, index))
  // The first '0' marks all 450 as unsent after 200 were sent. The later ones are ignored, so 200
  // + 450 = 650 contacts go out.
  mocks.wallet.mockResolvedValue(answer('0'))
  const sizes = (await turn()).map(({contactos}) => contactos.length)
  expect(sizes).toEqual([200, 200, 200, 50])
})

test('friends show their wallet as soon as the response to their batch has arrived', async () => {
  const {contactsSync} = await import('./ContactsSync')
  const {agenda} = await import('./Agenda')
  mocks.contacts = Array.from({length: 201}, (_, index) => person(`Persona ${index}`, index))
  // Of 201 contacts one is left for a second batch, whose response never comes. The wallet can
  // thus only show if the agenda loads between batches.
  mocks.wallet.mockResolvedValueOnce(answer('7', {[phoneOf(0)]: 1})).mockReturnValueOnce(new Promise(() => {}))
  contactsSync().start()
  await vi.waitFor(() => expect(agenda().find(phoneOf(0))?.hasWallet).toBe(true))
  contactsSync().dispose()
})

test('contacts that the wallet has not accepted are only sent again by the next synchronisation', async () => {
  const {turn} = await load()
  mocks.contacts = [person('Ana', 1)]
  // A refused batch stays unsent, and turn stops the loop before the retry, so one message goes
  // out each time.
  mocks.wallet.mockResolvedValue({hasError: true, jsonResponse: {}} as ApiResult)
  expect(await turn()).toHaveLength(1)
  expect(await turn()).toMatchObject([{contactos: [{nombre: 'Ana'}]}])
})

test('an unreadable entry of the response affects neither the others nor the next synchronisation', async () => {
  const {turn, readAgendaContacts} = await load()
  mocks.contacts = [person('Ana', 1), person('Eva', 2), person('Luis', 3)]
  mocks.wallet.mockResolvedValueOnce(answer('7', {[phoneOf(1)]: 1, [phoneOf(2)]: null, [phoneOf(3)]: 1}))
  await turn()
  expect((await readAgendaContacts()).map(({hasWallet}) => hasWallet)).toEqual([true, false, true])
  mocks.wallet.mockResolvedValueOnce(answer('8'))
  // The batch was marked as sent before its response was read, so Eva isn't sent again despite her
  // unreadable entry.
  expect(await turn()).toEqual([{codigoAnterior: '7', contactos: []}])
})

test('keys that the response leaves out keep their stored value', async () => {
  const {turn, readAgendaContacts} = await load()
  mocks.contacts = [person('Ana', 1)]
  mocks.wallet
    .mockResolvedValueOnce(answer('7', {[phoneOf(1)]: 0}, 1))
    .mockResolvedValueOnce(answer(undefined, {[phoneOf(1)]: 1}))
  await turn()
  await turn()
  expect(await readAgendaContacts()).toMatchObject([{hasWallet: true, hasBankAccount: true}])
  mocks.wallet.mockResolvedValueOnce(answer('8'))
  expect(await turn()).toMatchObject([{codigoAnterior: '7'}])
})

test('a contact who is in the address book twice is listed once, and all entries of a number have its wallet', async () => {
  const {turn, readAgendaContacts} = await load()
  mocks.contacts = [person('Ana', 1)]
  mocks.wallet.mockResolvedValueOnce(answer('7', {[phoneOf(1)]: 1})).mockResolvedValueOnce(answer('8'))
  await turn()
  // The row with the id 'work' repeats a name and number and is merged by DISTINCT. Anita's new
  // row has no wallet of its own and takes it from the highest state of her number.
  mocks.contacts = [person('Ana', 1), {...person('Ana', 1), id: 'work'}, person('Ana', 2), person('Anita', 1)]
  await turn()
  expect(await readAgendaContacts()).toMatchObject([
    {name: 'Ana', phone: phoneOf(1), hasWallet: true},
    {name: 'Ana', phone: phoneOf(2), hasWallet: false},
    {name: 'Anita', phone: phoneOf(1), hasWallet: true},
  ])
})

test('a friend who is added while the wallet still answers for the others is sent, too', async () => {
  const {ContactsSync} = await import('./ContactsSync')
  const sync = new ContactsSync()
  let respond: (result: ApiResult) => void = () => {}
  mocks.contacts = [person('Ana', 1)]
  mocks.wallet.mockReturnValueOnce(new Promise(resolve => (respond = resolve))).mockResolvedValue(answer('2'))
  sync.start()
  await vi.waitFor(() => expect(mocks.wallet).toHaveBeenCalledOnce())
  mocks.contacts = [person('Ana', 1), person('Luis', 2)]
  // This turn waits for the running pass, which read the address book before Luis was added, and
  // then reads it again.
  sync.start()
  respond(answer('1'))
  await vi.waitFor(() => expect(mocks.wallet.mock.calls[1]?.[0]).toMatchObject({contactos: [{nombre: 'Luis'}]}))
  sync.dispose()
})

test('contacts that can not be read count as failed until they can be read', async () => {
  const {contactsSync} = await import('./ContactsSync')
  const agenda = (await import('./Agenda')).agenda()
  mocks.contacts = [person('Ana', 1)]
  mocks.wallet.mockResolvedValue(answer('1'))
  mocks.opens = false
  contactsSync().start()
  await vi.waitFor(() => expect([agenda.hasFailed, agenda.contacts]).toEqual([true, undefined]))
  mocks.opens = true
  contactsSync().start()
  // Starting clears the failure at once, so only the loaded contact proves that reading worked.
  await vi.waitFor(() => expect([agenda.hasFailed, agenda.contacts?.length]).toEqual([false, 1]))
  contactsSync().dispose()
})

const contact = (name: string, phone: string, rest: Partial<AgendaContact> = {}): AgendaContact => ({
  name,
  phone,
  hasWallet: false,
  hasBankAccount: false,
  ...rest,
})

/**
 * Writes letter headings in brackets, so a whole list can be compared as one text.
 */
const namesOf = (view: AgendaView) =>
  view.rows.map(row => ('letter' in row ? `(${row.letter})` : row.contact.name)).join(' ')

test('contacts are grouped by letter; a search ignores accents and finds numbers', () => {
  const view = new AgendaView({
    contacts: [contact('José', '569123'), contact('Julia', '1'), contact('ana', '569777'), contact('Álvaro', '2')],
  })
  expect(namesOf(view)).toBe('(A) Álvaro ana (J) José Julia')
  view.search('jose')
  expect(namesOf(view)).toBe('José')
  view.search('569')
  expect(namesOf(view)).toBe('José ana')
  // The separators don't count: 5691 is in 569123 but not in 569777.
  view.search('+56 9 1')
  expect(namesOf(view)).toBe('José')
  view.search('x')
  expect(view.emptyText).toMatch(/no se han encontrado/)
})

// These emoji take two UTF-16 units each, so a heading cut after the first unit would be broken.
test('an emoji before a name counts as one character', () => {
  const view = new AgendaView({contacts: [contact('🎸 Lucía', '1'), contact('🔥 Pedro', '2')]})
  expect(namesOf(view)).toBe('(🎸) 🎸 Lucía (🔥) 🔥 Pedro')
})

test('a filter applies to the list and to every search until the user chooses all contacts', () => {
  const view = new AgendaView({contacts: [contact('Ana', '1', {hasWallet: true}), contact('Alma', '2')]})
  view.pick('orvelPay')
  // A false result keeps the filter sheet open.
  expect(view.applyFilter()).toBe(false)
  view.pick('orvelPay')
  expect(view.applyFilter()).toBe(true)
  expect([namesOf(view), view.isFiltered]).toEqual(['(A) Ana', true])
  view.search('a')
  expect(namesOf(view)).toBe('Ana')
  view.search('')
  view.pick('all')
  view.applyFilter()
  expect([namesOf(view), view.isFiltered]).toEqual(['(A) Alma Ana', false])
})
