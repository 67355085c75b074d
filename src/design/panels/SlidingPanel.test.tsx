/*
 * Renders a list in a panel with two resting heights and checks that its scroll offset returns to
 * 0 when the panel renders again with other props.
 */
import {render, screen} from '@testing-library/react'
import {ScrollView, View} from 'react-native'
import {expect, test} from 'vitest'
import {SlidingPanel, usePanelList} from './SlidingPanel'

const List = ({order}: {order: string}) => <ScrollView {...usePanelList(order)} testID="list" />

const Page = ({stop, order}: {stop: number; order: string}) => (
  <SlidingPanel heights={[50, 300]} stop={stop} onStop={() => {}} label="Lugares">
    <View style={{display: stop === 0 ? 'none' : 'flex'}}>
      <List order={order} />
    </View>
  </SlidingPanel>
)

test('a list begins at its top in another order, and after the panel was closed', () => {
  const {rerender} = render(<Page stop={1} order="near" />)
  const list = screen.getByTestId('list')
  // Browsers don't scroll what is hidden.
  list.scroll = (to => {
    if (getComputedStyle(list.parentElement!).display !== 'none') list.scrollTop = (to as ScrollToOptions).top!
  }) as typeof list.scroll
  // The first round changes the order at the highest stop. The second keeps the order and closes
  // the panel, which hides the list in the same update.
  for (const stop of [1, 0]) {
    list.scrollTop = 400
    rerender(<Page stop={stop} order="cheap" />)
    expect(list.scrollTop).toBe(0)
  }
})
