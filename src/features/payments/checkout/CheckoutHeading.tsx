import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitDisabledText, kitNavyText} from '../../../design/palette'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'

type CheckoutHeadingProps = {
  title: string
  /** At the right end; grey and off without an action. */
  link?: string
  onLink?: () => unknown
}

/** Begins a part of a checkout. */
export const CheckoutHeading = ({title, link, onLink}: CheckoutHeadingProps) => (
  <View style={styles.row}>
    <Text role="heading" style={[buildTextStyle({color: kitNavyText, weight: 700}), styles.title]}>
      {title}
    </Text>
    {!!link && (
      <Tap onPress={onLink} reach={10}>
        <Text style={buildTextStyle({color: onLink ? kitBlue : kitDisabledText, size: 14, weight: 500})}>{link}</Text>
      </Tap>
    )}
  </View>
)

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, marginBottom: 12},
  title: {flex: 1},
})
