import type {ReactNode} from 'react'
import {Text} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {subtitleTextStyle} from '@/design/text'

/** An address or a name within a grey text. */
export function Emphasis({children}: {children: ReactNode}) {
  return <Text style={subtitleTextStyle({color: kitNavyText})}>{children}</Text>
}
