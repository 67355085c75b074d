import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {render} from '@testing-library/react'
import type {ReactNode} from 'react'
import {navigation} from '@/design/navigation'
import {QuestionScreen, settleLeftQuestions} from '@/design/questions'

const Stack = createNativeStackNavigator<Record<string, object | undefined>>()

/** The app's stack with one page on it, over which dialogs, sheets and pages can come. */
export function showPage(page: ReactNode = null) {
  render(
    <NavigationContainer ref={navigation} onStateChange={settleLeftQuestions}>
      <Stack.Navigator screenOptions={{headerShown: false}}>
        <Stack.Screen name="/">{() => page}</Stack.Screen>
        <Stack.Screen name="dialog" component={QuestionScreen} options={{presentation: 'transparentModal'}} />
        <Stack.Screen name="sheet" component={QuestionScreen} options={{presentation: 'transparentModal'}} />
        <Stack.Screen name="page" component={QuestionScreen} />
        <Stack.Screen name="bottomPage" component={QuestionScreen} />
      </Stack.Navigator>
    </NavigationContainer>,
  )
}
