/*
 * Stacks a picture, a title and an optional text in a centred column, for a place that has no
 * entries to show.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '../palette'
import {Picture} from '../Picture'
import {bodyTextStyle14, subtitleTextStyle} from '../text'
import type {AnyText} from '@/values/records'

/**
 * `pictureSize` sets only the width. An empty `text` leaves out its element, so that no row gap
 * remains below the title.
 */
type NothingProps = {picture: string; pictureSize?: number; title: AnyText; text?: AnyText}

/** Replaces an empty list. */
export const Nothing = ({picture, pictureSize = 96, title, text}: NothingProps) => (
  <View style={styles.panel}>
    <Picture name={picture} width={pictureSize} />
    <Text style={[subtitleTextStyle({color: kitNavyText}), styles.centred]}>{title}</Text>
    {!!text && <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>{text}</Text>}
  </View>
)

const styles = StyleSheet.create({
  panel: {alignItems: 'center', rowGap: 4, paddingHorizontal: 24, paddingVertical: 20},
  centred: {textAlign: 'center'},
})
