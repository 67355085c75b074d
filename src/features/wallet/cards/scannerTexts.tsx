import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText, kitWhite, withOpacity} from '../../../design/palette'
import {buildTextStyle} from '../../../design/text'

/* What the scanner says when it looks for a code on a card, or for one that a shop shows. */

export const CameraHint = () => (
  <View style={styles.texts}>
    <Text style={buildTextStyle({color: withOpacity(kitWhite, 0.9)})}>Para iniciar apunta al código y escanéalo</Text>
    <Text style={buildTextStyle({color: withOpacity(kitWhite, 0.78), size: 14})}>
      Si tienes problemas, ingresa el código bajo el QR manualmente.
    </Text>
  </View>
)

export const CodeHelp = ({title, text}: {title: string; text?: string}) => (
  <View style={styles.texts}>
    <Text style={buildTextStyle({color: kitNavyText, weight: text ? 500 : 400})}>{title}</Text>
    {!!text && <Text style={buildTextStyle({color: kitGreyText, size: 14})}>{text}</Text>}
  </View>
)

const styles = StyleSheet.create({texts: {rowGap: 10}})
