/*
 * Checks how the inbox combines the back end's messages with what was read on this phone.
 * Responses are built by `message` and `answer`, go through the real parser and end in the shared
 * `inboxState`, while the stored record is checked through `lastRecord`. A message is identified
 * by its id together with its version, and most cases turn on that pair.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {DeviceBloc} from '@/platform/device'
import {afterMailboxNews, inboxState, parseInboxResponse} from './inbox'
import {takeInboxOf, updateMessageOnRead} from './inboxApi'
import {lastRecord} from '../lastRecord'
import {backEnd} from '@test/backEnd'

const frame = {
  idMensaje: 'm1',
  versionMensaje: 3,
  origenMensaje: 'DRAVI',
  origenTipoMensaje: 'CAMPANA',
  fechaCreacionUTC: '1700000000',
  fechaExpiracionUTC: '1800000000',
}
const content = {titulo: 'Hola', visible: '1', mensaje: '', prioridad: null, fechaExpiracionLocal: '', deeplink: {}}
/**
 * `leido` is left out unless a test sets it, so a message is unread by default. The second
 * argument changes the frame, for example the version.
 */
const message = (changes: {leido?: string; titulo?: string} = {}, frameChanges: object = {}) => ({
  ...frame,
  ...frameChanges,
  buzon: {...content, ...changes},
})
const answer = (...buzon: object[]) => parseInboxResponse({buzon})

afterEach(() => {
  // Also resets the number of the last accepted request to 0. Otherwise responses set without a
  // number, which count as 0, would be ignored after a test that used a higher one.
  inboxState.forget()
  vi.unstubAllGlobals()
})

test.each([
  [{}, false],
  [{leido: '0'}, false],
  [{leido: '2'}, false],
  [{leido: '1'}, true],
])('a message with %j is read: %s', (changes, expected) => {
  expect(answer(message(changes)).buzon[0]?.content.leido).toBe(expected)
})

test('read messages stay read, also after an older response and after a restart', async () => {
  DeviceBloc.deviceData = {idEquipo: 'D1'} as typeof DeviceBloc.deviceData
  await lastRecord.keep({mensajes: {buzon: [message({leido: '0'})]}})
  inboxState.setInboxMessages(answer(message()))
  expect(inboxState.unread).toBe(1)

  const asked = backEnd({})
  await updateMessageOnRead('m1', 3)
  expect(showAlert).not.toHaveBeenCalled()
  // Offline the back end has not received the mark, so its next record contains the message as unread.
  const record = {mensajes: {buzon: [message({leido: '0'})]}}
  // The phone knows `m1 3` as read, but this record says '0'. The message is therefore marked in
  // the state and in `record` itself, and the mark is sent again.
  takeInboxOf(record)
  expect(inboxState.unread).toBe(0)
  expect(record.mensajes.buzon[0]?.buzon).toMatchObject({leido: '1'})
  const mark = {tipoTransaccion: 'ACTUALIZA', body: {idMensaje: 'm1', versionMensaje: 3}}
  // The first mark comes from `updateMessageOnRead`, the second from `takeInboxOf`.
  expect(asked.to('mensajeriainput').map(({body}) => body)).toEqual([mark, mark])
  // The stored record is updated without being awaited, so the test has to poll for it.
  await vi.waitFor(async () =>
    expect(await lastRecord.read()).toMatchObject({mensajes: {buzon: [{buzon: {leido: '1'}}]}}),
  )

  // A new version of a message is unread.
  inboxState.setInboxMessages(answer(message({}, {versionMensaje: 4})))
  // The identity is now `m1 4`, which is not among the read ones, so the mark of version 3 does
  // not carry over.
  expect(inboxState.unread).toBe(1)
})

test('reading one version of a message leaves the other unread; a notification, which knows no version, marks both', async () => {
  backEnd({})
  const versions = [message(), message({}, {versionMensaje: 4})]
  const storedMarks = async () => {
    const stored = (await lastRecord.read()) as {mensajes: {buzon: ReturnType<typeof message>[]}}
    return stored.mensajes.buzon.map(({buzon}) => buzon.leido)
  }
  await lastRecord.keep({mensajes: {buzon: versions}})
  inboxState.setInboxMessages(answer(...versions))
  await updateMessageOnRead('m1', 4)
  expect(inboxState.mailboxMessages.map(({content}) => content.leido)).toEqual([false, true])
  await vi.waitFor(async () => expect(await storedMarks()).toEqual([undefined, '1']))
  // With `push` the version is ignored when matching, so the 0 has no effect and version 3 is
  // marked as well.
  await updateMessageOnRead('m1', 0, {push: true})
  expect(inboxState.unread).toBe(0)
  await vi.waitFor(async () => expect(await storedMarks()).toEqual(['1', '1']))
})

test('new messages notify the pages about their subject once', () => {
  const told = vi.fn()
  afterMailboxNews.add(told)
  // A message in the strip alone is no news, since only the notification centre is compared with
  // what was known.
  inboxState.setInboxMessages(parseInboxResponse({estado: [{...frame, mensajeEstado: content}]}))
  expect(told).not.toHaveBeenCalled()
  inboxState.setInboxMessages(answer(message()))
  // The same id and version are already known by now, so the hook does not run again.
  inboxState.setInboxMessages(answer(message()))
  expect(told).toHaveBeenCalledOnce()
})

test('an older response does not replace newer messages', () => {
  inboxState.setInboxMessages(answer(message(), message({}, {idMensaje: 'm2'})), 2)
  // The numbers give the order of the requests, not of the responses: 1 is below the accepted 2,
  // so this answer is dropped and both messages stay.
  inboxState.setInboxMessages(answer(message()), 1)
  expect(inboxState.mailboxMessages).toHaveLength(2)
})
