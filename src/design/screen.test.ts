import {expect, test} from 'vitest'
import {baseSpacingUnit, heightFactor, scaledText, setScreenSize} from './screen'

test.each([
  {screen: [375, 667], text: 16, gap: 26.24},
  {screen: [414, 896], text: 17.66, gap: 33.58},
  // Gaps stop shrinking on low screens, texts do not.
  {screen: [360, 640], text: 15.36, gap: 26.24},
] as const)('a screen of $screen draws a text of 16 at $text and a gap at $gap', ({screen, text, gap}) => {
  setScreenSize(...screen)
  expect(scaledText(16)).toBeCloseTo(text, 2)
  expect(baseSpacingUnit()).toBeCloseTo(gap, 2)
})

test('a keyboard that takes half of the height leaves the gaps alone', () => {
  setScreenSize(412, 896)
  const before = baseSpacingUnit()
  setScreenSize(412, 500)
  expect(heightFactor()).toBeCloseTo(700 / 667)
  expect(baseSpacingUnit()).toBe(before)
})
