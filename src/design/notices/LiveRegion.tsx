import {useEffect} from 'react'
import {Text} from 'react-native'
import {announce} from '@/platform/phone/announce'
import {unseen} from './PageName'
import {rendered, type AnyText} from '@/values/records'

/** Text that screen readers announce when it changes. */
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
