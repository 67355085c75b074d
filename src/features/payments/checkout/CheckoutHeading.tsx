/*
 * Draws a section title of the checkout with an optional link beside it. The title takes the free
 * width, which pushes the link to the edge.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitBlue, kitDisabledText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'

type CheckoutHeadingProps = {
  title: string
  /** Link at the right end, disabled without `onLink`. */
  link?: string
  onLink?: () => unknown
}

/**
 * Without `onLink` the link stays visible in the disabled colour; an empty `link` draws none.
 */
export const CheckoutHeading = ({title, link, onLink}: CheckoutHeadingProps) => (
  <View style={styles.row}>
    <Heading size={16} style={styles.title}>
      {title}
    </Heading>
    {!!link && (
      <Tap onPress={onLink} reach={10}>
        <Text style={mediumTextStyle(onLink ? kitBlue : kitDisabledText)}>{link}</Text>
      </Tap>
    )}
  </View>
)

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, marginBottom: 12},
  title: {flex: 1},
})
