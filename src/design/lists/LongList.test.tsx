/*
 * Renders a `LongList` with far more rows than fit and checks that the first row is there while
 * most are left out.
 */
import {screen} from '@testing-library/react'
import {Text} from 'react-native'
import {expect, test} from 'vitest'
import {showPage} from '@test/showPage'
import {LongList} from './LongList'

test('of thousands of rows only those near the visible area are rendered', () => {
  const items = Array.from({length: 5000}, (_, index) => `Persona ${index}`)
  showPage(
    <LongList
      items={items}
      keyOf={item => item}
      heightOf={() => 80}
      draw={item => <Text>{item}</Text>}
      onRefresh={() => {}}
    />,
  )
  expect(screen.getByText('Persona 0')).toBeTruthy()
  // With the initial height of 800, rows that start before 800 + 2000 + 200 = 3000 are drawn: at
  // 80 each, rows 0 to 37.
  expect(screen.getAllByText(/^Persona/).length).toBeLessThan(50)
})
