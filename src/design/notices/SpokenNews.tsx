import {useEffect} from 'react'
import {Text} from 'react-native'
import {announce} from '@/platform/phone/announce'
import {unseen} from './PageName'

/** What eyes see by themselves: a screen reader says it whenever it changes. */
export function SpokenNews({text}: {text: string}) {
  useEffect(() => {
    if (text) announce(text)
  }, [text])
  return (
    <Text aria-live="polite" style={unseen}>
      {text}
    </Text>
  )
}
