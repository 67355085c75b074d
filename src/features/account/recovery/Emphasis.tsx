import type {ReactNode} from 'react'
import {Text} from 'react-native'
import {kitNavyText} from '../../../design/palette'
import {buildTextStyle} from '../../../design/text'

/** An address or a name within a grey text. */
export function Emphasis({children}: {children: ReactNode}) {
  return <Text style={buildTextStyle({color: kitNavyText, weight: 500})}>{children}</Text>
}
