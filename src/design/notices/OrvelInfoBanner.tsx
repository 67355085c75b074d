/*
 * Lays out a coloured, rounded row with an optional icon and, beside it, either a plain text or
 * the caller's own elements.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitNavyText} from '../palette'
import {Picture} from '../Picture'
import {bodyTextStyle14} from '../text'
import type {AnyText} from '@/values/records'

type OrvelInfoBannerProps = {
  /**
   * Shown only while `children` is null or undefined, because `??` lets any other value replace
   * it.
   */
  text?: AnyText
  /** Replaces the text. */
  children?: ReactNode
  backgroundColor?: string
  /** File name, like "info_circle.svg". */
  iconName?: string
}

export function OrvelInfoBanner({
  text = '',
  children,
  backgroundColor = kitBannerBlue,
  iconName,
}: OrvelInfoBannerProps) {
  return (
    <View style={[styles.banner, {backgroundColor}]}>
      {!!iconName && <Picture name={`lib/assets/svg/${iconName}`} width={24} height={24} />}
      <View style={styles.content}>{children ?? <Text style={bodyTextStyle14(kitNavyText)}>{text}</Text>}</View>
    </View>
  )
}

/**
 * `flex: 1` gives the content the width that the icon leaves, so that long text wraps beside it.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    columnGap: 8,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderRadius: 12,
  },
  content: {flex: 1},
})
