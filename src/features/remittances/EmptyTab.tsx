import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {buildTextStyle} from '../../design/text'

type EmptyTabProps = {picture: string; title: string; text: string; children?: ReactNode}

/** A tab that has nothing to list yet. */
export function EmptyTab({picture, title, text, children}: EmptyTabProps) {
  return (
    <View style={styles.page}>
      <Picture name={picture} width={150} height={120} />
      <Text role="heading" style={buildTextStyle({color: kitNavyText, size: 20, weight: 700})}>
        {title}
      </Text>
      <Text style={[buildTextStyle({color: kitGreyText}), styles.text]}>{text}</Text>
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 32, rowGap: 12},
  text: {textAlign: 'center', marginBottom: 12},
})
