/*
 * Centres a picture, a heading and an explanation in the space of a tab, with room below for
 * whatever the caller adds.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle16} from '@/design/text'

/**
 * `children` come last, under the text, and may be left out.
 */
type EmptyTabProps = {picture: string; title: string; text: string; children?: ReactNode}

/** Shown in a tab whose list is empty. */
export function EmptyTab({picture, title, text, children}: EmptyTabProps) {
  return (
    <View style={styles.page}>
      <Picture name={picture} width={150} height={120} />
      <Heading size={20}>{title}</Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
      {children}
    </View>
  )
}

/**
 * `flexGrow` lets the block fill spare height, which gives `justifyContent` the room to centre its
 * content vertically.
 */
const styles = StyleSheet.create({
  page: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 32, rowGap: 12},
  text: {textAlign: 'center', marginBottom: 12},
})
