import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitCardBorder, kitDisabledText, kitGreyText, kitNavyText, kitWhite} from '../../../design/palette'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'

type SectionProps = {
  title: string
  text?: string
  /** Stands at the end of the title's line. */
  link?: {label: string; onPress: (() => unknown) | undefined}
  children: ReactNode
}

/** A part of the checkout. */
export const Section = ({title, text, link, children}: SectionProps) => (
  <View style={styles.section}>
    <View>
      <View style={styles.header}>
        <Text role="heading" style={[buildTextStyle({color: kitNavyText, weight: 700}), styles.title]}>
          {title}
        </Text>
        {link && (
          <Tap onPress={link.onPress}>
            <Text style={buildTextStyle({color: link.onPress ? kitBlue : kitDisabledText, size: 14, weight: 500})}>
              {link.label}
            </Text>
          </Tap>
        )}
      </View>
      {!!text && <Text style={buildTextStyle({color: kitGreyText, size: 12, weight: 500})}>{text}</Text>}
    </View>
    {children}
  </View>
)

export const Card = ({children}: {children: ReactNode}) => <View style={styles.card}>{children}</View>

const styles = StyleSheet.create({
  section: {rowGap: 12},
  header: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  title: {flex: 1},
  card: {
    padding: 16,
    rowGap: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
})
