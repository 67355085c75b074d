import type {ReactNode} from 'react'
import {View, type StyleProp, type ViewStyle} from 'react-native'

type ChoiceGroupProps = {
  /** What is chosen here: a screen reader says it before the choices. */
  label: string
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Around choices of which one can be taken. */
export const ChoiceGroup = ({label, style, children}: ChoiceGroupProps) => (
  <View role="radiogroup" aria-label={label} style={style}>
    {children}
  </View>
)
