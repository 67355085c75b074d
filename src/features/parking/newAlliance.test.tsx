/*
 * Drives the new-partner dialog through taps and checks two outputs: the arguments passed to
 * acceptAlliance and the fields of the last logged event. The modules with the parking requests
 * are mocked, with every acceptance answered. Each row gives the number of checkbox taps, the
 * button pressed and the calls expected.
 */
import {act, fireEvent, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {AmplitudService} from '@/platform/analytics'
import {dropUser} from '@/session/perUser'
import {showNewAlliance} from './newAlliance'
import {acceptAlliance} from './parkingChanges'

vi.mock('./parkingChanges', () => ({acceptAlliance: vi.fn(async () => ({kind: 'answer'}))}))
vi.mock('./parkingApi', () => ({
  fetchParkingDebts: async () => undefined,
  fetchParkingUser: async () => ({cars: []}),
}))

const consent = {version: 3, tipo: 'politicaPrivacidad', url: '', partner: 'Mall Plaza', checked: false}
const offer = {imageUrl: '', partner: 'Mall Plaza', termsUrl: '', consent}

// Ticks are kept per user, beyond the dialog, so one row's consent must not reach the next.
afterEach(() => {
  dropUser()
  vi.clearAllMocks()
})

/**
 * The promise of showNewAlliance is dropped because it settles only after an answer; awaiting it
 * here would block before any button could be pressed.
 */
async function open() {
  await act(async () => void showNewAlliance(offer))
  return screen.findByRole('checkbox')
}

const given = [{version: 3, tipo: 'politicaPrivacidad'}]

test.each([
  ['accepts the terms only', 0, 'Aceptar', [['Mall Plaza', undefined]]],
  ['accepts the terms and the privacy policy', 1, 'Aceptar', [['Mall Plaza', given]]],
  ['withdraws the consent before accepting', 2, 'Aceptar', [['Mall Plaza', undefined]]],
  ['consents, but does not accept', 1, 'En otro momento', []],
])('the request and the log for a user who %s', async (_, taps, button, sent) => {
  const log = vi.spyOn(AmplitudService, 'logEvent').mockReturnValue()
  showPage()
  const box = await open()
  // Taps toggle, so only an odd count ends ticked: two taps give true, then false, and no consent
  // is sent.
  for (let tap = 0; tap < taps; tap++) fireEvent.click(box)
  fireEvent.click(screen.getByRole('button', {name: button}))
  await waitFor(() => expect(log).toHaveBeenCalled())
  expect(log.mock.lastCall?.[1]).toMatchObject({
    aceptacion_pp_nueva_alianza: taps === 1,
    consentimiento_tyc_usuario_stock: button === 'Aceptar',
  })
  expect(vi.mocked(acceptAlliance).mock.calls).toEqual(sent)
  // A consent that was not sent is not ticked the next time.
  if (!sent.length) expect((await open()).getAttribute('aria-checked')).toBe('false')
})
