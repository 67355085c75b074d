/*
 * Draws a tappable strip with the message of the chosen destination, and nothing if no destination
 * is chosen or it carries no banner. The banner record holds both levels of text: the short
 * message and icon for the strip, and the half_modal content that a tap hands to the info sheet.
 */
import {StyleSheet, Text} from 'react-native'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {captionTextStyle12} from '@/design/text'
import {showInfoSheet} from '../InfoSheet'
import type {DestinationOption} from '../remittanceRecords'

/** The back end's hint on the chosen destination, if there is one. */
export function DestinationBanner({option}: {option?: DestinationOption}) {
  const banner = option?.banner
  if (!banner) return null
  // The strip needs only mensaje. An empty icono leaves out the picture, and the text then takes
  // the full width.
  const {mensaje, icono, half_modal} = banner
  const explain = () => showInfoSheet({title: half_modal.titulo, text: half_modal.bajada, image: half_modal.url_imagen})
  return (
    <Tap onPress={explain} reach={0} style={styles.card}>
      {!!icono && <NetworkImage url={icono} loading={imageGround} style={styles.icon} />}
      <Text style={[captionTextStyle12(kitNavyText), styles.text]}>{mensaje}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  card: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    marginHorizontal: 24,
    marginBottom: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  icon: {width: 32, height: 32, borderRadius: 8},
  text: {flex: 1},
})
