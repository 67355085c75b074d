import {expect, test, vi} from 'vitest'
import {shareOrCopy} from './sharing'
import {OrvelToastController} from './toast'

vi.mock('./toast', () => ({OrvelToastController: {show: vi.fn()}}))

const refuses = () => Promise.reject(new DOMException('', 'NotAllowedError'))
const closed = () => Promise.reject(new DOMException('', 'AbortError'))
const clipboard = {writeText: async () => {}}

test.each([
  ['has no share sheet', {clipboard}, [['Copiado']]],
  ['refuses its share sheet', {canShare: () => true, share: refuses, clipboard}, [['Copiado']]],
  ['shows a share sheet, which the user closes', {canShare: () => true, share: closed, clipboard}, []],
  ['refuses the clipboard', {clipboard: {writeText: refuses}}, [[expect.stringContaining('No pudimos'), 'error']]],
  ['has no clipboard, as without HTTPS', {}, [[expect.stringContaining('No pudimos'), 'error']]],
])('the user learns what happened to a shared text when the browser %s', async (_, navigator, toasts) => {
  vi.stubGlobal('navigator', navigator)
  vi.stubGlobal('document', {addEventListener() {}, removeEventListener() {}, execCommand: () => false})
  await shareOrCopy('Texto', 'Asunto', 'Copiado')
  expect(vi.mocked(OrvelToastController.show).mock.calls).toEqual(toasts)
})
