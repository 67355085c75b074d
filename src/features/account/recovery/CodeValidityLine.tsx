import {observer} from 'mobx-react-lite'
import {Text} from 'react-native'
import {CodeCountdown} from '@/design/notices/CodeCountdown'
import {kitBlue, kitGreyText} from '@/design/palette'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'

/** Shows how long the code is valid: the full time while a new one is requested. */
export const CodeValidityLine = observer(function CodeValidityLine() {
  const left = CodeCountdown.remainingSeconds === undefined ? '03:00' : CodeCountdown.timeText
  return (
    <Text role="timer" style={bodyTextStyle14(kitGreyText)}>
      Validez del código <Text style={mediumTextStyle(kitBlue)}>{left}</Text>
    </Text>
  )
})
