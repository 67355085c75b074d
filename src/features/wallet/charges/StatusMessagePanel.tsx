/*
 * Has two panels that stand in for content. The one for a failed load has fixed texts, so a caller
 * supplies only the retry; the other takes its picture and texts from the caller. Neither keeps
 * state.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Retry} from '../../../design/notices/Retry'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {bodyTextStyle14, subtitleTextStyle} from '../../../design/text'

/**
 * The result of `onRetry` is `unknown`, so a handler that returns a promise fits too.
 */
export const FailurePanel = ({onRetry}: {onRetry: () => unknown}) => (
  <Retry title="No fue posible mostrar la información" text="Vuelve a intentarlo más tarde" onPress={onRetry} />
)

/** In the place of a list that has nothing to show. */
export const StatusMessagePanel = ({picture, title, text}: {picture: string; title: string; text: string}) => (
  <View style={styles.panel}>
    <Picture name={picture} width={96} height={96} />
    <Text style={[subtitleTextStyle({color: kitNavyText}), styles.centred]}>{title}</Text>
    <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>{text}</Text>
  </View>
)

const styles = StyleSheet.create({
  panel: {alignItems: 'center', rowGap: 4, paddingHorizontal: 24, paddingVertical: 20},
  centred: {textAlign: 'center'},
})
