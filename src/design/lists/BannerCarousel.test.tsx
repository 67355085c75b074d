/*
 * Checks when the carousel turns its pages by itself and what holds it still. Fake timers drive
 * the interval, so a test can assert that nothing happens during several intervals and that one
 * more turns exactly one page.
 */
import {act, fireEvent, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {screenReader} from '@/platform/phone/screenReader'
import {showPage} from '@test/showPage'
import {ask} from '../questions'
import {BannerCarousel} from './BannerCarousel'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  // This state is shared by the whole module and would keep the pages still in later tests.
  screenReader.isOn = undefined
})

/**
 * The async `act` also lets promises and state updates that follow from a timer finish.
 */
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
  // The question covers the page, which stops the timer.
  await act(async () => void (question = ask(() => <Text>¿Seguro?</Text>)))
  await pass(5000)
  expect(onPageChanged).toHaveBeenCalledTimes(1)
  await see('hidden')
  // The carousel is in front again, but the document is still hidden, so the timer must not
  // restart.
  await act(async () => question.close())
  await pass(5000)
  expect(onPageChanged).toHaveBeenCalledTimes(1)

  await see('visible')
  await pass(1000)
  expect(onPageChanged).toHaveBeenCalledTimes(2)
})

test('pages stay while the user reads them, who turns them with the keyboard or a screen reader', async () => {
  const names = ['Café', 'Lavado', 'Puntos']
  showPage(
    <BannerCarousel
      itemCount={3}
      itemBuilder={index => <Text>{names[index]}</Text>}
      infinite
      autoPlay
      autoPlayIntervalMs={1000}
      onItemTap={() => {}}
    />,
  )
  const shown = () => screen.getByRole('button').textContent
  const slider = screen.getByRole('slider', {name: 'Página'})
  const banner = screen.getByText('Café')

  // The interval keeps running here, but its ticks turn no page.
  screenReader.isOn = true
  await pass(5000)
  expect(shown()).toBe('Café')
  screenReader.isOn = undefined
  // Only a mouse holds the page; the pointer type has to be given.
  fireEvent.pointerEnter(banner, {pointerType: 'mouse'})
  await pass(5000)
  expect(shown()).toBe('Café')
  fireEvent.pointerLeave(banner, {pointerType: 'mouse'})
  await pass(1000)
  expect(shown()).toBe('Lavado')

  act(() => slider.focus())
  // Two steps back from 'Lavado' pass 'Café' and wrap round to 'Puntos'. The focus on the slider
  // then keeps that page.
  for (let step = 0; step < 2; step++) fireEvent.keyDown(slider, {key: 'ArrowLeft'})
  await pass(5000)
  expect([shown(), slider.getAttribute('aria-valuetext')]).toEqual(['Puntos', '3 de 3'])
  act(() => screen.getByRole('button').focus())
  await pass(5000)
  expect(shown()).toBe('Puntos')
  // Losing focus starts a new interval, so the next page comes a full 1000 ms later and wraps
  // round to the first.
  act(() => screen.getByRole('button').blur())
  await pass(1000)
  expect(shown()).toBe('Café')
})
