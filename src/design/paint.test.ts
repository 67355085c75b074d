/*
 * Checks that a font size times the system's text enlargement comes to about the scaled size of a
 * box.
 */
import {expect, test, vi} from 'vitest'
import {fontScale} from '@/platform/phone/fontScale'
import {scaledText, setScreenSize} from './screen'

// Starts at 1; each case then sets its own factor.
vi.mock('@/platform/phone/fontScale', () => ({fontScale: vi.fn(() => 1)}))

test.each([1, 1.3, 2])('with texts enlarged by %s, letters stay as large as the boxes around them', async scale => {
  vi.mocked(fontScale).mockReturnValue(scale)
  // As phones draw them.
  const {textSize} = await vi.importActual<typeof import('./paint')>('./paint.ts')
  setScreenSize(414, 896)
  expect(textSize(48) * scale).toBeCloseTo(scaledText(48))
})
