import {fireEvent, screen} from '@testing-library/react'
import {useState} from 'react'
import {ScrollView, Text} from 'react-native'
import {expect, test} from 'vitest'
import {showPage} from '@test/showPage'
import {useTopAfter} from './useTopAfter'

function Results() {
  const [query, setQuery] = useState('')
  return (
    <ScrollView ref={useTopAfter(query)} testID="results">
      <Text onPress={() => setQuery('agua')}>Buscar</Text>
    </ScrollView>
  )
}

test('a search begins at the top of a list that the user has scrolled', () => {
  showPage(<Results />)
  const list = screen.getByTestId('results')
  list.scrollTop = 900
  fireEvent.click(screen.getByText('Buscar'))
  expect(list.scrollTop).toBe(0)
})
