import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitDisabledText, kitNavyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle, titleTextStyle16} from '@/design/text'

type CheckoutHeadingProps = {
  title: string
  /** At the right end; grey and off without an action. */
  link?: string
  onLink?: () => unknown
}

/** Begins a part of a checkout. */
export const CheckoutHeading = ({title, link, onLink}: CheckoutHeadingProps) => (
  <View style={styles.row}>
    <Text role="heading" style={[titleTextStyle16(kitNavyText), styles.title]}>
      {title}
    </Text>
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
