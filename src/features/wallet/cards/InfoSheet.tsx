/*
 * Frames a text given as `children` with a picture above and one or two buttons below. The picture
 * is loaded from the network if its name begins with "http:" or "https:", and otherwise taken by
 * name. The close control calls `onClose`, while the buttons run only their own actions, so an
 * action that should end the sheet has to close it itself.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {CloseControl} from '@/design/controls/CloseControl'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBannerBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Sheet} from '@/design/Sheet'

type Action = {label: string; onPress: () => unknown}

type InfoSheetProps = {
  /** The name of a picture, or a URL. */
  picture: string
  /**
   * Takes no value, so the close control calls it without passing on its press event.
   */
  onClose: (answer?: never) => void
  primary: Action
  /**
   * Without it, the primary button stands alone.
   */
  secondary?: Action
  children: ReactNode
}

/** A sheet with a wide picture and a short text. */
export function InfoSheet({picture, onClose, primary, secondary, children}: InfoSheetProps) {
  return (
    <Sheet onClose={onClose} radius={24} above={48}>
      <View style={styles.header}>
        {/^https?:/.test(picture) ? (
          <NetworkImage url={picture} placeholder="physical_card_onboarding.svg" fit="contain" style={styles.image} />
        ) : (
          <Picture name={picture} width={220} height={176} />
        )}
        <CloseControl onPress={() => onClose()} on="picture" place={{top: 20, right: 20}} />
      </View>
      <View style={styles.content}>{children}</View>
      <View style={styles.buttons}>
        {secondary && (
          <OrvelButton label={secondary.label} wide style={OrvelButtonStyle.text} onPressed={secondary.onPress} />
        )}
        <OrvelButton label={primary.label} wide onPressed={primary.onPress} />
      </View>
    </Sheet>
  )
}

/**
 * The header is 14 higher than the pictures, which leaves 7 above and below them.
 */
const styles = StyleSheet.create({
  header: {height: 190, alignItems: 'center', justifyContent: 'center', backgroundColor: kitBannerBlue},
  image: {width: '100%', height: 176},
  content: {padding: 24, rowGap: 12},
  buttons: {paddingHorizontal: 24, paddingBottom: 24, rowGap: 8},
})
