/*
 * Drives `ScannerController` without a camera or a screen, by calling the methods that the preview
 * and the form would call. Fake timers stand in for the time between sightings, since a code
 * counts as new only after a second. The tests cover refusal, repetition, the lock during
 * handling, typed codes and the start after a late permission. Most build their scanner with
 * `scan`, whose validator accepts codes that begin with B.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showMessage} from '@/design/dialogs'
import type {CameraPermission} from '@/platform/media/barcodes'
import {getCameraPermission, onCameraPermission, requestCameraPermission} from '@/platform/media/camera'
import {openAppSettings} from '@/platform/phone/systemSettings'
import {ScannerController} from './ScannerController'
import type {ScannerOptions} from './ScannerOptions'

vi.mock('@/platform/phone/systemSettings', () => ({openAppSettings: vi.fn(async () => true)}))
vi.mock('@/platform/media/camera', () => ({
  getCameraPermission: vi.fn(),
  requestCameraPermission: vi.fn(),
  onCameraPermission: vi.fn(),
}))

/**
 * Receives what the scanner returns to its caller; it must stay unused where `onCode` takes the
 * codes.
 */
const answer = vi.fn()
/**
 * The options come last, so a test can replace the validator as well.
 */
const scan = (options: Partial<ScannerOptions> = {}) =>
  new ScannerController({validator: code => code.startsWith('B'), ...options}, answer)

beforeEach(() => void vi.useFakeTimers())
// The recorded calls are shared by the whole module, so without clearing them the exact counts
// would include earlier tests.
afterEach(() => {
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('an invalid code before the camera is refused once, and again one second after the message is closed', async () => {
  let closeMessage = () => {}
  // The promise's function runs at once, so `closeMessage` is ready before the first scan. Until
  // it is called the message counts as open.
  vi.mocked(showMessage).mockReturnValue(new Promise(resolve => (closeMessage = () => resolve(undefined))))
  const scanner = scan()
  // Not awaited, since it ends only when the message is closed. The next two calls arrive
  // meanwhile and are dropped, even the valid B1.
  const seen = scanner.debounceScannedCode('A1')
  void scanner.debounceScannedCode('A1')
  void scanner.debounceScannedCode('B1')
  expect(showMessage).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({title: 'Código inválido'}))

  closeMessage()
  await seen
  // Right after closing, the code is still before the camera and must not bring the message back.
  void scanner.debounceScannedCode('A1')
  expect(showMessage).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1000)
  void scanner.debounceScannedCode('A1')
  expect(showMessage).toHaveBeenCalledTimes(2)
  expect(answer).not.toHaveBeenCalled()
})

test('a code that stays before the camera is reported once, and again after it was gone for a second', async () => {
  const onCode = vi.fn()
  const scanner = scan({onCode})
  const see = () => scanner.debounceScannedCode('B1')
  await see()
  // Fifteen sightings 200 ms apart. Each gap is below a second, so three seconds in view still
  // count as one stay.
  for (let ms = 0; ms < 3000; ms += 200) {
    vi.advanceTimersByTime(200)
    await see()
  }
  // Another page has covered the scanner.
  vi.advanceTimersByTime(5000)
  // After a gap of five seconds the code would count as new; `holdLastCode` makes it count as just
  // seen. `CameraPreviewView` calls it whenever reading resumes.
  scanner.holdLastCode()
  await see()
  expect(onCode).toHaveBeenCalledTimes(1)
  vi.advanceTimersByTime(1000)
  await see()
  expect(onCode).toHaveBeenCalledTimes(2)
})

test('where the same thing may be needed twice, a code that stays before the camera is reported again after a second', async () => {
  const onCode = vi.fn()
  const scanner = scan({onCode, repeats: true})
  // Sightings at 0, 200, 400, 600, 800 and 1000 ms. With `repeats` the second is measured from the
  // last report, so the first and the last of them are reported.
  for (let ms = 0; ms <= 1000; ms += 200) {
    await scanner.debounceScannedCode('B1')
    vi.advanceTimersByTime(200)
  }
  expect(onCode).toHaveBeenCalledTimes(2)
})

test('the scanner returns the first valid code unchanged, and ignores later ones', async () => {
  const scanner = scan()
  await scanner.debounceScannedCode('B-1 2')
  await scanner.debounceScannedCode('B2')
  // After an answer even an invalid code is ignored, so no message appears over a scanner that is
  // done.
  await scanner.debounceScannedCode('A1')
  expect(answer).toHaveBeenCalledExactlyOnceWith('B-1 2')
  expect(showMessage).not.toHaveBeenCalled()
})

test('a scanner that stays open processes one code at a time, also after an error', async () => {
  let fail = () => {}
  // `fail` is set when `onCode` is called, so it belongs to the latest code being handled.
  const onCode = vi.fn(() => new Promise((_, reject) => (fail = () => reject(new Error('no')))))
  const scanner = scan({onCode})
  const first = scanner.debounceScannedCode('B1')
  // Dropped, not queued: the calls at the end hold a single B2, from the later sighting.
  void scanner.debounceScannedCode('B2')
  expect(scanner.inputLocked).toBe(true)
  fail()
  // Resolves although `onCode` was rejected, so the error doesn't reach the caller and the lock is
  // released.
  await first
  expect(scanner.inputLocked).toBe(false)
  void scanner.debounceScannedCode('B2')
  expect(onCode.mock.calls.map(([code]: unknown[]) => code)).toEqual(['B1', 'B2'])
  expect(answer).not.toHaveBeenCalled()
})

test('a code can be typed without a camera, but only a valid one can be submitted', async () => {
  vi.mocked(getCameraPermission).mockResolvedValue('denied')
  vi.mocked(requestCameraPermission).mockResolvedValue('permanentlyDenied')
  const scanner = scan()
  await scanner.startScanning()
  // `openManualEntry` waits for this, so a refused permission must end the start as well.
  expect(scanner.isStarting).toBe(false)
  scanner.type('A1')
  expect(scanner.codeValid).toBe(false)
  scanner.type('B1')
  expect(scanner.codeValid).toBe(true)
  scanner.type('')
  expect(scanner.codeValid).toBe(false)
})

test('the camera starts when the user allows it in the settings, also after it had failed', async () => {
  let tell: (permission: CameraPermission) => void = () => {}
  // Captures the controller's listener, which lets the test report a permission as the system
  // would.
  vi.mocked(onCameraPermission).mockImplementation(listener => {
    tell = listener
    return () => {}
  })
  vi.mocked(getCameraPermission).mockResolvedValue('denied')
  vi.mocked(requestCameraPermission).mockResolvedValue('denied')
  const scanner = scan()
  await scanner.startScanning()
  // Leaves the camera in a failed state, which the later permission has to overcome.
  scanner.onCameraFailed(new Error('taken'))
  await scanner.requestCameraAccess()
  expect(openAppSettings).toHaveBeenCalledTimes(1)
  tell('granted')
  // Expects 'starting' and not 'ready', because that takes a call of `onCameraReady`, which the
  // test doesn't make.
  expect(scanner).toMatchObject({permissionState: 'granted', camera: 'starting'})
})
