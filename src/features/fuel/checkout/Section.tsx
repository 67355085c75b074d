/*
 * Gives the parts of the checkout a common heading, with an optional explanation above their
 * content.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {mediumTextStyle12} from '@/design/text'
import {CheckoutHeading} from '@/features/payments'

type SectionProps = {title: string; text?: string; children: ReactNode}

/** A section with a title and an explanation. */
export const Section = ({title, text, children}: SectionProps) => (
  <View>
    <CheckoutHeading title={title} />
    {!!text && <Text style={[mediumTextStyle12(kitGreyText), styles.text]}>{text}</Text>}
    {children}
  </View>
)

/**
 * The negative margin pulls the explanation up towards the heading, and 12 below separates it from
 * the content.
 */
const styles = StyleSheet.create({text: {marginTop: -12, marginBottom: 12}})
