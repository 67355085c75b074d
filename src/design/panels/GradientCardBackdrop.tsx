/*
 * Lays a card with round upper corners over a gradient, which shows in the corners that the card
 * leaves free. There it has the top colour, which turns into the card colour further down.
 */
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {linearGradient} from '../paint'

type GradientCardBackdropProps = {
  cardColor: string
  topColor: string
  /** Radius of the upper corners. The lower ones are square. */
  radius: number
  children: ReactNode
}

export function GradientCardBackdrop({cardColor, topColor, radius, children}: GradientCardBackdropProps) {
  const corners = {borderTopLeftRadius: radius, borderTopRightRadius: radius}
  return (
    <View style={linearGradient([topColor, topColor, cardColor, cardColor], [0.1, 0.5, 0.7, 0.9])}>
      <View style={[corners, {backgroundColor: cardColor, overflow: 'hidden'}]}>{children}</View>
    </View>
  )
}
