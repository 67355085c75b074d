import {createNativeStackNavigator, type NativeStackNavigationOptions} from '@react-navigation/native-stack'
import type {ComponentType} from 'react'
import {Platform} from 'react-native'
import {InFront} from '@/design/overlays/inFront'
import {SpokenPageProvider} from '@/platform/phone/announce'
import {ScreenGuard} from './ScreenGuard'
import type {ScreenStackProps, StackScreen} from './screenStack'

const Native = createNativeStackNavigator<Record<string, object | undefined>>()

const options: Record<NonNullable<StackScreen['kind']>, NativeStackNavigationOptions> = {
  page: {},
  bottomPage: {animation: 'slide_from_bottom'},
  overlay: {presentation: 'transparentModal', animation: 'fade'},
}

/** iOS would show such a page as a card that leaves the top free. */
const aboveOverlay: NativeStackNavigationOptions = Platform.OS === 'ios' ? {presentation: 'fullScreenModal'} : {}

/** The stack of the app's screens. The first one of the list is the start. */
export function Stack({screens}: ScreenStackProps) {
  const overlays = screens.filter(({kind}) => kind === 'overlay').map(({name}) => name)
  return (
    <Native.Navigator
      initialRouteName={screens[0]?.name}
      screenOptions={{headerShown: false, orientation: 'portrait_up', animationDuration: 300}}
      screenLayout={({children, navigation}) => (
        <ScreenGuard>
          <InFront value={navigation.isFocused}>
            <SpokenPageProvider>{children}</SpokenPageProvider>
          </InFront>
        </ScreenGuard>
      )}
    >
      {screens.map(({name, screen, kind = 'page'}) => (
        <Native.Screen
          key={name}
          name={name}
          component={screen as ComponentType<object>}
          options={({route, navigation}) => {
            const {routes} = navigation.getState()
            const below = routes.slice(
              0,
              routes.findIndex(({key}) => key === route.key),
            )
            const coversOverlay = kind !== 'overlay' && below.some(({name: lower}) => overlays.includes(lower))
            return {...options[kind], ...(coversOverlay && aboveOverlay)}
          }}
        />
      ))}
    </Native.Navigator>
  )
}
