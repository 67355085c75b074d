import {Fragment} from 'react'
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
      <View>
        <View style={styles.row}>
          {steps.map((title, index) => (
            <Fragment key={title}>
              {index > 0 && <View style={styles.line} />}
              <Picture name={`delivery_step_${index + 1}_img.svg`} width={44} height={44} />
            </Fragment>
          ))}
        </View>
        <View style={styles.row}>
          {steps.map(title => (
            <Text key={title} style={[buildTextStyle({color: kitNavyText, size: 11}), styles.step]}>
              {title}
            </Text>
          ))}
        </View>
      </View>
      <Tile picture="ubereats_delivery_icon.svg" title="Pedir por Uber Eats" onPress={leave} />
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 16},
  header: {marginHorizontal: -24},
  centred: {textAlign: 'center'},
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 4},
  line: {flex: 1, height: 1, backgroundColor: kitCardBorder},
  step: {flex: 1, marginTop: 8, textAlign: 'center'},
})
