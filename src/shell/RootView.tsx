import {DefaultTheme, NavigationContainer} from '@react-navigation/native'
import {navigation, openRoute} from '@/design/navigation'
import {kitBlue, kitWhite} from '@/design/palette'
import {QuestionScreen, settleLeftQuestions} from '@/design/questions'
import {keepHistory} from './browserHistory'
import {LaunchScreen} from './LaunchScreen'
import {routes} from './routes'
import type {StackScreen} from './screenStack'
import {Stack} from './Stack'

const theme = {...DefaultTheme, colors: {...DefaultTheme.colors, background: kitWhite, primary: kitBlue}}

const screens: StackScreen[] = [
  {name: '/', screen: LaunchScreen},
  ...Object.entries(routes).map(([name, {screen, bottomSlide}]): StackScreen => ({
    name,
    screen,
    kind: bottomSlide ? 'bottomPage' : 'page',
  })),
  {name: 'dialog', screen: QuestionScreen, kind: 'overlay'},
  {name: 'sheet', screen: QuestionScreen, kind: 'overlay'},
  {name: 'page', screen: QuestionScreen},
  {name: 'bottomPage', screen: QuestionScreen, kind: 'bottomPage'},
]

keepHistory()

/** An unknown route leads to the start. */
function startOver({payload}: {payload?: object}) {
  if (payload && 'name' in payload) openRoute('/')
}

export function RootView() {
  return (
    <NavigationContainer
      ref={navigation}
      theme={theme}
      documentTitle={{enabled: false}}
      // Questions of an earlier page, which Android has closed, can't be answered any more.
      onReady={settleLeftQuestions}
      onStateChange={settleLeftQuestions}
      onUnhandledAction={startOver}
    >
      <Stack screens={screens} />
    </NavigationContainer>
  )
}
