import type {ReactNode} from 'react'
import {View, type StyleProp, type ViewStyle} from 'react-native'

type ChoiceGroupProps = {
  /** Name of the group, which screen readers say before the choices. */
  label: string
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** A group of choices, one of which can be selected. */
export const ChoiceGroup = ({label, style, children}: ChoiceGroupProps) => (
  <View role="radiogroup" aria-label={label} style={style}>
    {children}
  </View>
)
