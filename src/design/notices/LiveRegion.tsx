import {useEffect} from 'react'
import {Text} from 'react-native'
import {announce} from '@/platform/phone/announce'
import {unseen} from './PageName'
import {rendered, type AnyText} from '@/values/records'

/** What eyes see by themselves: a screen reader says it whenever it changes. */
export function LiveRegion({text}: {text: AnyText}) {
  useEffect(() => {
    if (text) announce(rendered(text))
  }, [text])
  return (
    <Text aria-live="polite" style={unseen}>
      {text}
    </Text>
  )
}
