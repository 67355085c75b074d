import {createNativeStackNavigator, type NativeStackNavigationOptions} from '@react-navigation/native-stack'
import {Suspense, type ComponentType} from 'react'
import {ScreenGuard} from './ScreenGuard'
import type {ScreenStackProps, StackScreen} from './screenStack'

const Native = createNativeStackNavigator<Record<string, object | undefined>>()

const options: Record<NonNullable<StackScreen['kind']>, NativeStackNavigationOptions> = {
  page: {},
  bottomPage: {animation: 'slide_from_bottom'},
  overlay: {presentation: 'transparentModal', animation: 'fade'},
}

/** The app's screens, one on top of the other; the first one of the list is where it begins. */
export function Stack({screens}: ScreenStackProps) {
  return (
    <Native.Navigator
      initialRouteName={screens[0]?.name}
      screenOptions={{headerShown: false, orientation: 'portrait_up', animationDuration: 300}}
      screenLayout={({children}) => (
        <ScreenGuard>
          <Suspense fallback={null}>{children}</Suspense>
        </ScreenGuard>
      )}
    >
      {screens.map(({name, screen, kind = 'page'}) => (
        <Native.Screen key={name} name={name} component={screen as ComponentType<object>} options={options[kind]} />
      ))}
    </Native.Navigator>
  )
}
