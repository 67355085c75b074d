import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {bodyTextStyle16, buildTextStyle, captionTextStyle12, titleTextStyle16} from '@/design/text'
import {Tile} from '@/design/Tile'
import {tagFunnel} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {setting} from '@/platform/settings'

const steps = ['Se abrirá\nla app', 'Verifica tu\ndirección', 'Haz tu pedido\nen Tindra Orvel', 'Disfrútalo']

/** Opens the app of the delivery partner. */
export function StoreDeliveryScreen() {
  const {width} = useScreenSize()
  const leave = () => {
    tagFunnel('boton_clic', 'tieTxLan', {
      componenteUi_nombre: 'tieTxLan_boton_pedirPorUbereats',
      boton_cta: 'pedirPorUbereats',
    })
    return launchURL(setting('DELIVERY_PARTNER_URL'))
  }
  return (
    <Screen title="Delivery" contentStyle={styles.page}>
      <View style={styles.header}>
        <Picture name="lib/assets/delivery_header_img.png" width={width} height={width * 0.42} fit="cover" />
      </View>
      <Heading size={20} style={styles.centred}>
        {'¡Pide a domicilio con la\nfacilidad de Tindra! ✨'}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {'Te llevamos a tu casa tus productos\npreferidos de Tindra® con la app '}
        <Text style={titleTextStyle16(kitGreyText)}>Uber Eats</Text>
      </Text>
      <Text style={[captionTextStyle12(kitGreyText), styles.centred]}>Saldrás de app Orvel 🔓</Text>
      <View style={styles.steps}>
        {steps.map((title, index) => (
          <View key={title} style={styles.step}>
            {index > 0 && <View style={styles.line} />}
            <Picture name={`delivery_step_${index + 1}_img.svg`} width={44} height={44} />
            <Text style={[buildTextStyle({color: kitNavyText, size: 11}), styles.centred]}>{title}</Text>
          </View>
        ))}
      </View>
      <Tile picture="ubereats_delivery_icon.svg" title="Pedir por Uber Eats" onPress={leave} />
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 16},
  header: {marginHorizontal: -24},
  centred: {textAlign: 'center'},
  steps: {flexDirection: 'row', columnGap: 4},
  step: {flex: 1, alignItems: 'center', rowGap: 8},
  // From the picture of the previous step to this one.
  line: {
    position: 'absolute',
    top: 22,
    left: '-50%',
    right: '50%',
    height: 1,
    marginHorizontal: 26,
    backgroundColor: kitCardBorder,
  },
})
