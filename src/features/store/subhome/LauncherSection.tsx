/*
 * Draws two equal tiles, one for the catalogue and one for the promotions, with images from the
 * remote settings. Each tap reports its own button event before it navigates. Opening the
 * promotions is a function of its own because the title link of PromotionsSection uses it as well.
 */
import {StyleSheet, Text, View} from 'react-native'
import {NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {kitNavyText, kitWhite} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {mediumTextStyle12} from '@/design/text'
import {storeRemoteSettings} from '@/session/remoteSettings'
import {openCatalogue} from '../catalogue/openCatalogue'
import {logComponent, logStoreView} from '../storeEvents'

/**
 * Opens the page and reports its view together, so callers need not report it. The funnel comes
 * from the path: "tieEcoTx_promociones" gives "tieEcoTx", although the tap on the tile is reported
 * under "tieTx".
 */
export function openPromotions(): void {
  openRoute('/tindra/promociones')
  logStoreView('tieEcoTx_promociones', 'Promociones')
}

/** The two large buttons for the menu and the promotions. */
export function LauncherSection() {
  const {catalogueImage, promotionsImage} = storeRemoteSettings
  return (
    <View style={styles.row}>
      <LauncherTile
        label="Menú de tienda"
        image={catalogueImage}
        onPress={() => {
          logComponent('boton_clic', 'tieTx', 'boton_menuDeTienda', {boton_cta: 'menuDeTienda'})
          openCatalogue()
        }}
      />
      <LauncherTile
        label="Promociones"
        image={promotionsImage}
        onPress={() => {
          logComponent('boton_clic', 'tieTx', 'boton_promociones', {boton_cta: 'Promociones'})
          openPromotions()
        }}
      />
    </View>
  )
}

const LauncherTile = ({label, image = '', onPress}: {label: string; image?: string; onPress: () => unknown}) => (
  <Tap onPress={onPress} reach={0} style={styles.tile}>
    <NetworkImage url={image} fit="contain" placeholder="lib/assets/noimagen5.png" style={styles.image} />
    <Text style={mediumTextStyle12(kitNavyText)}>{label}</Text>
  </Tap>
)

/**
 * Both tiles have flex 1 and share the width: on a screen of 360, 360 - 48 - 12 leaves 150 for
 * each. Less the padding, the image is 122 wide and 61 high.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 12, paddingHorizontal: 24},
  tile: {flex: 1, alignItems: 'center', rowGap: 8, padding: 14, borderRadius: 16, backgroundColor: kitWhite},
  image: {width: '100%', aspectRatio: 2},
})
