/*
 * Tests joining and leaving the programme against a simulated back end with fake timers. One test
 * covers the stored state after leaving. The other runs both changes through the same five
 * outcomes, and checks the request, the navigation, the message and the analytics event. Each test
 * starts a change, moves the clock on, and then looks at the results.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showAlert} from '@/design/dialogs'
import {pageInFront} from '@/design/pageHandle'
import {AmplitudService} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {dropUser} from '@/session/perUser'
import {emptyUserData, readUserData} from '@/session/userData'
import {backEnd} from '@test/backEnd'
import {activateCarbonProgramme, deactivateCarbonProgramme} from './programme'

beforeEach(() => void vi.useFakeTimers())
// User data and stubs are shared by the tests, so both are dropped here to keep one test's state
// from reaching the next.
afterEach(() => {
  vi.clearAllMocks()
  vi.unstubAllGlobals()
  vi.useRealTimers()
  dropUser()
  userDataState.forget()
})

const changes = {
  joining: {change: activateCarbonProgramme, event: 'confirmarActivacionCompHuella', state: 1},
  leaving: {change: deactivateCarbonProgramme, event: 'confirmarDesactivacionHuella', state: 0},
}

/** The user's record with the stored state. */
const record = (compensaHuellaCarbono: number) => ({
  ...emptyUserData(),
  usuario: {rut: '156428175', estadoBilletera: 0, compensaHuellaCarbono},
})

test('after leaving the programme the user pays nothing more, even if their record can’t be loaded', async () => {
  userDataState.setCurrentUserData(readUserData(record(1)))
  backEnd({estadohuellacarbono: () => ({compensaHuellaCarbono: 0})})
  // The clock runs alongside the change, because under fake timers a change that waits for a timer
  // would not end by itself.
  await Promise.all([deactivateCarbonProgramme(), vi.advanceTimersByTimeAsync(2000)])
  expect(userDataState.current.usuario.compensaHuellaCarbono).toBe(0)
})

test.each(Object.entries(changes))('%s is reported correctly, also after a lost response', async (_, wish) => {
  const other = 1 - wish.state
  // "answer" is the response to the change, "kept" the state in the record loaded afterwards, and
  // "moves" the number of page replacements. A lost response still counts as success if the record
  // holds the wished state. If the record holds the other state the change failed, and if it can't
  // be loaded either, the user is told that the outcome is unknown.
  const cases = [
    {answer: {compensaHuellaCarbono: wish.state}, kept: wish.state, moves: 1},
    {answer: undefined, kept: wish.state, moves: 1},
    {answer: {}, kept: other, moves: 0, told: 'Lo sentimos ha ocurrido un error'},
    {answer: undefined, kept: other, moves: 0, told: 'Lo sentimos ha ocurrido un error'},
    {answer: undefined, kept: undefined, moves: 0, told: 'No pudimos saber si'},
  ]
  for (const {answer, kept, moves, told} of cases) {
    // The cases share one test, so calls from the previous case must be cleared here, before
    // anything is counted.
    vi.clearAllMocks()
    const asked = backEnd({
      estadohuellacarbono: () => answer,
      validaequipo: () => (kept === undefined ? undefined : record(kept)),
    })
    const ended = wish.change()
    await vi.advanceTimersByTimeAsync(20_000)
    await ended
    // The list must have exactly one entry: the change is not sent again after a lost response.
    expect(asked.to('estadohuellacarbono')).toMatchObject([{body: {compensaHuellaCarbono: wish.state}}])
    expect(pageInFront().replace).toHaveBeenCalledTimes(moves)
    if (told) expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({message: expect.stringContaining(told)}))
    else expect(showAlert).not.toHaveBeenCalled()
    if (kept === undefined) {
      // The record is loaded as soon as the connection is back.
      backEnd({validaequipo: () => record(wish.state)})
      await vi.advanceTimersByTimeAsync(10_000)
      expect(userDataState.current.usuario.compensaHuellaCarbono).toBe(wish.state)
    }
    expect(AmplitudService.logEvent).toHaveBeenCalledWith(wish.event, undefined, {es_huella_carbono: !!wish.state})
  }
})
