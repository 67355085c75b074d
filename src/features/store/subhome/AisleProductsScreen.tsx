/*
 * Draws a static page with a picture, a card and a text, and leaves the one decision to the foot.
 * If the store is read-only, the foot is a banner and nothing can be scanned; otherwise it is a
 * button that calls scanProducts with 'shelves'. The card's image comes from the remote settings,
 * so it can change while the texts here stay fixed.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {NetworkImage} from '@/design/NetworkImage'
import {kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, titleTextStyle16} from '@/design/text'
import {storeRemoteSettings} from '@/session/remoteSettings'
import {FarFromStoreBanner} from '../controls/Foot'
import {StoreButton} from '../controls/StoreButton'
import {scanProducts} from '../scanning/scanProducts'
import {storeModule} from '../StoreModule'

/** Explains that products of the shelves are added with the barcode scanner. */
export const AisleProductsScreen = observer(function AisleProductsScreen() {
  // isReadOnly is read while drawing, inside the observer, so a change of observable state behind
  // it replaces the button or the banner while the page is open.
  return (
    <Screen
      hasBack={false}
      action={<CloseControl />}
      contentStyle={styles.page}
      bottom={
        storeModule().isReadOnly ? (
          <FarFromStoreBanner />
        ) : (
          <StoreButton label="Continuar" onPress={() => scanProducts('shelves')} />
        )
      }
    >
      <Picture name="fake_door_animation.svg" height={180} />
      <View style={styles.card}>
        <Text style={[titleTextStyle16(kitNavyText), styles.grows]}>Bebidas y Snacks</Text>
        <NetworkImage
          url={storeRemoteSettings.aisleProductsImage ?? ''}
          fit="contain"
          placeholder="lib/assets/noimagen5.png"
          style={styles.image}
        />
      </View>
      <Heading size={20} style={styles.centred}>
        {'Agrega estos productos\nescaneándolos en tienda 😉'}
      </Heading>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        {'Estos son productos de pasillo, para agregarlos a tu\ncarro escanea su código de barra'}
      </Text>
    </Screen>
  )
})

/**
 * The page centres its children, so the card needs alignSelf 'stretch' to take the full width. In
 * the card, the title takes what the fixed 84 by 72 image leaves over.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 20},
  card: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    padding: 16,
    borderRadius: 16,
    backgroundColor: kitWhite,
    boxShadow: '0 4px 16px #0C122D1F',
  },
  grows: {flex: 1},
  image: {width: 84, height: 72},
  centred: {textAlign: 'center'},
})
