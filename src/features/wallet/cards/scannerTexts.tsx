/*
 * Two stateless text blocks for code scanners: a fixed hint in translucent white, and a help block
 * whose wording the caller supplies.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText, kitWhite, withOpacity} from '@/design/palette'
import {bodyTextStyle14, bodyTextStyle16, buildTextStyle} from '@/design/text'

/* Texts of the scanners for the code on a card and for the code of a shop. */

export const CameraHint = () => (
  <View style={styles.texts}>
    <Text style={bodyTextStyle16(withOpacity(kitWhite, 0.9))}>{'Para iniciar apunta al código  y escanéalo'}</Text>
    <Text style={bodyTextStyle14(withOpacity(kitWhite, 0.78))}>
      Si tienes problemas, ingresa el código bajo el QR manualmente.
    </Text>
  </View>
)

/**
 * The title takes weight 500 when a text stands below it and 400 when alone. An empty `text`
 * counts as none; `!!` keeps the bare empty string out of the View.
 */
export const CodeHelp = ({title, text}: {title: string; text?: string}) => (
  <View style={styles.texts}>
    <Text style={buildTextStyle({color: kitNavyText, weight: text ? 500 : 400})}>{title}</Text>
    {!!text && <Text style={bodyTextStyle14(kitGreyText)}>{text}</Text>}
  </View>
)

const styles = StyleSheet.create({texts: {rowGap: 10}})
