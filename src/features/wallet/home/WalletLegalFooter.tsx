/*
 * Draws the regulator's notice and two document links. The document addresses come from the
 * configuration inside the store's home data, and the observer draws the links again when that
 * data changes. A press in `DocumentLink` first logs the link's name and then hands its address to
 * `openDocument`.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {openDocument} from '../terms/openDocument'
import {logHomeSelection} from '../walletEvents'
import {wallet} from '../WalletStore'

/** Legal notice below the homes of the personal and the business account. */
export const WalletLegalFooter = observer(function WalletLegalFooter() {
  // Home data may not be there yet. The notice and both links are drawn all the same, and a press
  // then passes an undefined address on.
  const configuration = wallet().home?.configuracion
  const small = captionTextStyle12(kitGreyText)
  return (
    <View style={styles.footer}>
      <Text style={small}>
        {`Infórmese sobre las entidades autorizadas para emitir Tarjetas de Pago en el país, quienes se encuentran inscritas en los Registros de Emisores de Tarjetas que lleva la CMF, en ${AppConfig.regulatorAddress}`}
      </Text>
      <Text style={[small, styles.more]}>Más información en:</Text>
      <DocumentLink name="Términos y condiciones" url={configuration?.terminosCondiciones.url} />
      <DocumentLink name="Política de privacidad" url={configuration?.politicaPrivacidad.url} isOutside />
    </View>
  )
})

function DocumentLink({name, url, isOutside}: {name: string; url?: string; isOutside?: boolean}) {
  const open = () => {
    logHomeSelection(name)
    // Only a link with `isOutside`, here the privacy policy, names a mode; the other leaves the
    // choice to `openDocument`. `void` means that the press doesn't wait for the result.
    void openDocument(url, isOutside ? 'externalApplication' : undefined)
  }
  return (
    <Tap onPress={open} role="link" style={styles.link}>
      <Text style={mediumTextStyle(kitBlue)}>{name}</Text>
      <Picture name="external_link_icon.svg" width={18} height={18} color={kitBlue} />
    </Tap>
  )
}

/**
 * `alignSelf: 'flex-start'` keeps a link as wide as its text and icon, so the empty space beside
 * it doesn't react to taps.
 */
const styles = StyleSheet.create({
  footer: {paddingHorizontal: 15, paddingBottom: 50},
  more: {marginTop: 24, marginBottom: 4},
  link: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', columnGap: 6, minHeight: 40},
})
