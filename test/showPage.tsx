/*
 * Renders a page inside a real navigation container, so that tests can open questions over it. The
 * container takes the shared navigation ref, through which code outside the tree can navigate, and
 * each change of its state calls settleLeftQuestions.
 */
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {render} from '@testing-library/react'
import type {ReactNode} from 'react'
import {navigation} from '@/design/navigation'
import {QuestionScreen, settleLeftQuestions} from '@/design/questions'

const Stack = createNativeStackNavigator<Record<string, object | undefined>>()

/** Renders a page on the app's stack, where dialogs, sheets and other pages can open over it. */
export function showPage(page: ReactNode = null) {
  // "/" comes first, so the stack starts there. Its child is a function, which lets callers pass
  // an element instead of a component.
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
