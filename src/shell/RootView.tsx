import {DefaultTheme, NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator, type NativeStackNavigationOptions} from '@react-navigation/native-stack'
import {Suspense} from 'react'
import {navigation} from '../design/navigation'
import {QuestionScreen, settleLeftQuestions} from '../design/questions'
import {LaunchScreen} from './LaunchScreen'
import {linking} from './linking'
import {routes} from './routes'

const Stack = createNativeStackNavigator<Record<string, object | undefined>>()

const theme = {...DefaultTheme, colors: {...DefaultTheme.colors, background: '#FFFFFF', primary: '#002DF9'}}

const overlay: NativeStackNavigationOptions = {presentation: 'transparentModal', animation: 'fade'}

export function RootView() {
  return (
    <NavigationContainer
      ref={navigation}
      theme={theme}
      linking={linking}
      documentTitle={{formatter: () => 'Orvel'}}
      onStateChange={settleLeftQuestions}
    >
      <Stack.Navigator
        initialRouteName="/"
        screenOptions={{headerShown: false, orientation: 'portrait_up', animationDuration: 300}}
        screenLayout={({children}) => <Suspense fallback={null}>{children}</Suspense>}
      >
        <Stack.Screen name="/" component={LaunchScreen} />
        {Object.entries(routes).map(([name, {screen, bottomSlide}]) => (
          <Stack.Screen
            key={name}
            name={name}
            component={screen}
            options={bottomSlide ? {animation: 'slide_from_bottom'} : undefined}
          />
        ))}
        <Stack.Screen name="dialog" component={QuestionScreen} options={overlay} />
        <Stack.Screen name="sheet" component={QuestionScreen} options={overlay} />
        <Stack.Screen name="page" component={QuestionScreen} />
      </Stack.Navigator>
    </NavigationContainer>
  )
}
