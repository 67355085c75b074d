/*
 * Drives HomeArrangement on a fake clock: `receive` replaces the inbox messages and `titles` reads
 * what home would show. Each test starts with message 1 on display and the full rest period still
 * ahead, so a change of blocks has to wait unless something lets it through.
 */
import {runInAction} from 'mobx'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {userDataState} from '@/session/appState'
import {inboxState, type InboxMessage} from '@/session/inbox/inbox'
import {displayText} from '@/values/records'
import {HomeArrangement, restMs} from './HomeArrangement'

vi.mock('@/features/wallet', () => ({}))

const message = (idMensaje: string, titulo = 'Hola') =>
  ({idMensaje, content: {titulo: displayText(titulo)}}) as InboxMessage
const receive = (...estado: InboxMessage[]) => inboxState.setInboxMessages({estado, buzon: []})

let home: HomeArrangement
let stop: () => void
const titles = () => home.shown.messages.map(({content}) => content.titulo)

beforeEach(() => {
  vi.useFakeTimers()
  receive(message('1'))
  home = new HomeArrangement()
  stop = home.follow()
})
afterEach(() => {
  stop()
  inboxState.forget()
  userDataState.forget()
  vi.useRealTimers()
})

test('changes that would move a button wait for a pause after the last touch', () => {
  // The message goes at 2500 ms, and the touch falls at the same moment. The timer set for 3000 ms
  // finds 2500 ms left and starts again, so the message disappears at 5500 ms.
  vi.advanceTimersByTime(restMs - 500)
  receive()
  home.touch()
  vi.advanceTimersByTime(restMs - 1)
  expect(titles()).toEqual(['Hola'])
  vi.advanceTimersByTime(1)
  expect(titles()).toEqual([])
})

test('new texts of the same blocks appear at once', () => {
  receive(message('1', 'Adiós'))
  expect(titles()).toEqual(['Adiós'])
})

test('blocks change while another page covers home, and not when the user comes back', () => {
  receive(message('1'), message('2'))
  const cover = home.watch()
  cover()
  expect(titles()).toHaveLength(2)
  receive()
  expect(titles()).toEqual([])
  // The clock has not moved since home was created, so once home is watched again message 3 has to
  // wait.
  home.watch()
  receive(message('3'))
  expect(titles()).toEqual([])
})

test('after home is closed nothing changes any more', () => {
  receive()
  stop()
  vi.advanceTimersByTime(restMs * 2)
  runInAction(() => receive(message('4')))
  expect(titles()).toEqual(['Hola'])
})
