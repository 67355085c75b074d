import {createNavigationContainerRef, NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, render} from '@testing-library/react'
import {observable, runInAction} from 'mobx'
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {AccessibilityInfo, Platform, Text, View, type TextProps, type ViewProps} from 'react-native'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {SpokenPageProvider} from './announce'
import {announced, labelled} from './spoken'

const announce = vi.fn<(text: string) => void>()
type Pages = Record<string, object | undefined>
const navigation = createNavigationContainerRef<Pages>()
const Stack = createNativeStackNavigator<Pages>()
const content = observable.box<ReactNode>(null, {deep: false})
const Page = observer(() => content.get())
const show = (node: ReactNode) => act(() => runInAction(() => content.set(node)))
const pass = (ms: number) => act(() => void vi.advanceTimersByTime(ms))
const SpokenText = announced<TextProps>(Text)
const SpokenView = announced<ViewProps>(View)

/** Returns what was announced since the last call. */
function heard() {
  const texts = announce.mock.calls.map(([text]) => text)
  announce.mockClear()
  return texts
}

beforeEach(() => {
  vi.useFakeTimers()
  Object.assign(AccessibilityInfo, {announceForAccessibilityWithOptions: announce})
})
afterEach(() => {
  show(null)
  announce.mockClear()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const open = () =>
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator screenLayout={({children}) => <SpokenPageProvider>{children}</SpokenPageProvider>}>
        <Stack.Screen name="/" component={Page} />
        <Stack.Screen name="/help">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  )

test('an alert is announced with all its texts, and again only when they change', () => {
  const alert = (left: number) => (
    <SpokenView role="alert">
      <Text>El PIN no coincide.</Text>
      <Text>
        Te quedan <Text>{left}</Text> intentos
      </Text>
    </SpokenView>
  )
  open()
  show(alert(2))
  pass(1000)
  show(alert(2))
  pass(5000)
  expect(heard()).toEqual(['El PIN no coincide.\nTe quedan 2 intentos'])
  show(alert(1))
  pass(1000)
  expect(heard()).toEqual(['El PIN no coincide.\nTe quedan 1 intentos'])
})

test('of an amount that changes all the time, only some are announced, and the last one always is', () => {
  open()
  for (let pesos = 0; pesos <= 10_000; pesos += 500) {
    show(<SpokenText role="status">{pesos}</SpokenText>)
    pass(600)
  }
  pass(3000)
  const amounts = heard()
  expect(amounts.length).toBeLessThan(7)
  expect(amounts.at(-1)).toBe('10000')
})

test('a page below another one announces its texts when the user returns', () => {
  open()
  act(() => navigation.navigate('/help'))
  show(<SpokenText role="alert">No pudimos actualizar</SpokenText>)
  pass(5000)
  expect(heard()).toEqual([])
  act(() => navigation.goBack())
  pass(1000)
  expect(heard()).toEqual(['No pudimos actualizar'])
})

test.each(['android', 'ios'] as const)('a title is announced when it changes, on %s', os => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue(os as 'web')
  const titles = (...texts: string[]) =>
    show(
      texts.map(text => (
        <SpokenText key={text} role="heading">
          {text}
        </SpokenText>
      )),
    )
  titles('Compra', 'Cupones')
  open()
  pass(1000)
  // iOS reads new pages by itself.
  expect(heard()).toEqual(os === 'ios' ? [] : ['Compra'])
  titles('Compra', 'Medios de pago')
  pass(1000)
  expect(heard()).toEqual([])
  titles('¡Aprobadísimo!')
  pass(1000)
  expect(heard()).toEqual(['¡Aprobadísimo!'])
})

test('a title is announced when it replaces another one right after the page has opened, or while that one still fades', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios' as 'web')
  const [waiting, paid, receipt] = ['Procesando', '¡Aprobadísimo!', 'Comprobante'].map(text => (
    <SpokenText key={text} role="heading">
      {text}
    </SpokenText>
  ))
  show(waiting)
  open()
  pass(200)
  show(paid)
  pass(1000)
  expect(heard()).toEqual(['¡Aprobadísimo!'])
  show([paid, receipt])
  pass(1000)
  show([receipt])
  pass(1000)
  expect(heard()).toEqual(['Comprobante'])
})

test('an iPhone finds the labels of pictures, and the name of a group before its choices', () => {
  vi.spyOn(Platform, 'OS', 'get').mockReturnValue('ios' as 'web')
  expect(labelled({role: 'progressbar', 'aria-label': 'Cargando'})).toMatchObject({accessible: true})
  const group = labelled({role: 'radiogroup', 'aria-label': 'Propina', children: <Text key="1">$500</Text>})
  expect(group).not.toHaveProperty('accessible')
  const {container} = render(group.children)
  const found = [...container.children].map(child => child.getAttribute('aria-label') ?? child.textContent)
  expect(found).toEqual(['Propina', '$500'])
})
