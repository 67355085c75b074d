/*
 * Fills the place of failed content with an icon, a title, a text and, if there is something to
 * call, a button that tries again. The container is an alert, and its Spanish default texts serve
 * callers that pass none.
 */
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../OrvelButton'
import {OrvelButtonStyle} from '../OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '../palette'
import {Picture} from '../Picture'
import {bodyTextStyle14, subtitleTextStyle} from '../text'
import type {AnyText} from '@/values/records'

/**
 * The default icon is drawn 40 wide, a picture of the caller 96. Null and undefined both leave out
 * the button.
 */
type RetryProps = {
  /** Loads the content again. Leave it out if that would fail, too. */
  onPress?: (() => unknown) | null
  /** Replaces the default icon. */
  picture?: string
  title?: AnyText
  /**
   * Pass an empty string to show no text, since leaving it out brings the default.
   */
  text?: AnyText
}

/** Replaces content that could not be loaded. */
export const Retry = ({
  onPress,
  picture,
  title = 'No es posible cargar la información',
  text = 'Por favor inténtalo nuevamente.',
}: RetryProps) => (
  <View role="alert" style={styles.place}>
    <Picture name={picture ?? 'alert_circle.svg'} width={picture ? 96 : 40} />
    <Text style={[subtitleTextStyle({color: kitNavyText}), styles.centred]}>{title}</Text>
    {!!text && <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>{text}</Text>}
    {!!onPress && (
      <View style={styles.button}>
        <OrvelButton label="Reintentar" wide style={OrvelButtonStyle.outlined} onPressed={onPress} />
      </View>
    )}
  </View>
)

/**
 * The column centres its children, so the button's wrapper has to stretch itself to offer the full
 * width.
 */
const styles = StyleSheet.create({
  place: {alignSelf: 'stretch', alignItems: 'center', rowGap: 4, paddingHorizontal: 24, paddingVertical: 20},
  centred: {textAlign: 'center'},
  button: {alignSelf: 'stretch', marginTop: 20},
})
