import {getDocumentAsync} from 'expo-document-picker'
import {afterEach, expect, test, vi} from 'vitest'
import {pickFile, uploadFile} from './files'

vi.mock('expo-document-picker', () => ({getDocumentAsync: vi.fn()}))
vi.mock('./filePart', () => ({filePart: () => 'content'}))

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('an upload without a response is aborted, later for a large file than for a small one', async () => {
  vi.useFakeTimers()
  vi.stubGlobal(
    'fetch',
    (_: string, {signal}: {signal: AbortSignal}) =>
      new Promise((_taken, fail) => signal.addEventListener('abort', () => fail(new Error('aborted')))),
  )
  const ended: string[] = []
  for (const [name, size] of [['photo', 300_000] as const, ['scan', 20_000_000] as const])
    uploadFile('https://storage', {}, {name, size, uri: name}, new AbortController().signal).catch(() =>
      ended.push(name),
    )
  await vi.advanceTimersByTimeAsync(60_000)
  expect(ended).toEqual(['photo'])
  await vi.advanceTimersByTimeAsync(15 * 60_000)
  expect(ended).toEqual(['photo', 'scan'])
})

test('photos that the user takes have different names, although Safari calls them all "image.jpg"', async () => {
  const names: string[] = []
  for (const name of ['image.jpg', 'image.jpg', 'IMG_0001.jpeg']) {
    vi.mocked(getDocumentAsync).mockResolvedValue({canceled: false, assets: [{name, uri: name, lastModified: 0}]})
    names.push((await pickFile(['image/jpeg']))!.name)
  }
  expect(names).toEqual(['foto-1.jpg', 'foto-2.jpg', 'IMG_0001.jpeg'])
})
