import {act} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {showPage} from '@test/showPage'
import {ask} from '../questions'
import {BannerCarousel} from './BannerCarousel'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const pass = (ms: number) => act(async () => void vi.advanceTimersByTime(ms))
const see = (state: DocumentVisibilityState) => {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
  return act(async () => void document.dispatchEvent(new Event('visibilitychange')))
}

test('pages advance automatically only while they are visible', async () => {
  const onPageChanged = vi.fn()
  const pages = {itemCount: 3, itemBuilder: (index: number) => <Text>{index}</Text>, onPageChanged}
  showPage(<BannerCarousel {...pages} infinite autoPlay autoPlayIntervalMs={1000} />)
  await pass(1000)
  expect(onPageChanged).toHaveBeenCalledTimes(1)

  let question!: ReturnType<typeof ask>
  await act(async () => void (question = ask(() => <Text>¿Seguro?</Text>)))
  await pass(5000)
  expect(onPageChanged).toHaveBeenCalledTimes(1)
  await see('hidden')
  await act(async () => question.close())
  await pass(5000)
  expect(onPageChanged).toHaveBeenCalledTimes(1)

  await see('visible')
  await pass(1000)
  expect(onPageChanged).toHaveBeenCalledTimes(2)
})
