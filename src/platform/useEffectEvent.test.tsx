import {render} from '@testing-library/react'
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {expect, test} from 'vitest'
import {useEffectEvent} from './useEffectEvent'

test('an effect of an observer uses the current state, not that of the first render', () => {
  const told: string[] = []
  const Teller = observer(function Teller({text, turn}: {text: string; turn: number}) {
    const tell = useEffectEvent(() => told.push(text))
    useEffect(() => void tell(), [turn])
    return null
  })
  const {rerender} = render(<Teller text="before" turn={1} />)
  rerender(<Teller text="after" turn={1} />)
  rerender(<Teller text="after" turn={2} />)
  expect(told).toEqual(['before', 'after'])
})
