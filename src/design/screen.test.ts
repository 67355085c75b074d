import {expect, test} from 'vitest'
import {baseSpacingUnit, heightFactor, scaledText, setScreenSize} from './screen'

test.each([
  {width: 375, height: 667, text: 16, gap: 26.24},
  {width: 414, height: 896, text: 17.66, gap: 33.58},
  // Gaps stop shrinking on low screens, texts do not.
  {width: 360, height: 640, text: 15.36, gap: 26.24},
])('a screen of $width x $height scales a font size of 16 to $text and a gap to $gap', ({width, height, text, gap}) => {
  setScreenSize(width, height)
  expect(scaledText(16)).toBeCloseTo(text, 2)
  expect(baseSpacingUnit()).toBeCloseTo(gap, 2)
})

test('a keyboard that covers half of the height does not change the gaps', () => {
  setScreenSize(412, 896)
  const before = baseSpacingUnit()
  setScreenSize(412, 500)
  expect(heightFactor()).toBeCloseTo(700 / 667)
  expect(baseSpacingUnit()).toBe(before)
})
