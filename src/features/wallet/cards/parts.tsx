/*
 * Shared pieces for the card pages: a picture that can come from the web or from the app, a
 * tappable row, and a short text on data protection. None of them keeps state; what they show
 * follows from their props. The row's styles are exported, so other pages can build rows with the
 * same look.
 */
import {StyleSheet, Text, View} from 'react-native'
import {NetworkImage} from '@/design/NetworkImage'
import {
  kitBlue,
  kitCardBorder,
  kitDisabledFill,
  kitDisabledText,
  kitGreyText,
  kitNavyText,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'

type ContentPictureProps = {
  /** A URL, or the name of a picture of the app. */
  source: string
  /** Shown while the picture is loading, and when it can't be loaded. */
  instead: string
  height?: number
}

export function ContentPicture({source, instead, height = 210}: ContentPictureProps) {
  // The box has a 4:3 ratio: the default height of 210 gives a width of 280, and a height of 190
  // gives about 253.
  const size = {width: (height * 4) / 3, height}
  // A source without `http:` or `https:` in front counts as a picture name, and an empty one falls
  // back to `instead`.
  if (!/^https?:/.test(source)) return <Picture name={source || instead} {...size} />
  return <NetworkImage url={source} placeholder={instead} fit="contain" style={size} />
}

type CardOptionProps = {
  title: string
  subtitle: string
  /** `null` disables the option. */
  onPress: (() => unknown) | null
}

/** An option on the page of a card. */
export function CardOption({title, subtitle, onPress}: CardOptionProps) {
  // `onPress` decides both the tap and the colours, so a disabled option can't look enabled.
  return (
    <Tap onPress={onPress} reach={0} style={optionStyles.line}>
      <View style={optionStyles.texts}>
        <Text style={mediumTextStyle(onPress ? kitNavyText : kitDisabledText)}>{title}</Text>
        <Text style={captionTextStyle12(onPress ? kitGreyText : kitDisabledText)}>{subtitle}</Text>
      </View>
      <Picture name="chevron_right.svg" width={20} height={20} color={onPress ? kitBlue : kitDisabledFill} />
    </Tap>
  )
}

export const Protection = () => (
  <Text style={[captionTextStyle12(kitGreyText), styles.protection]}>
    Tus datos están protegidos 🔒Utilizamos un sistema encriptado pensado en tu seguridad.
  </Text>
)

export const optionStyles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    minHeight: 68,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  texts: {flex: 1, rowGap: 2},
})

const styles = StyleSheet.create({
  protection: {textAlign: 'center'},
})
