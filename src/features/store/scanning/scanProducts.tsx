import {StyleSheet, Text, View} from 'react-native'
import {closeRoute, isOpen} from '@/design/navigation'
import {kitWhite, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, mediumTextStyle} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {scanCode} from '@/features/scanner'
import {CartLine} from '../cart/CartLine'
import {openCatalogue} from '../catalogue/openCatalogue'
import {isCombo, storeTag, type StoreProduct} from '../catalogue/products'
import {logStoreView} from '../storeEvents'
import {currentStore} from '../StoreModule'
import {ScannedProductSheet} from './ScannedProductSheet'
import {shelfScanner} from './shelfScanner'

export type ScanStart = 'catalogue' | 'shelves' | 'elsewhere'

/** Opens the barcode scanner, which adds products of the shelves to the cart. */
export async function scanProducts(from: ScanStart): Promise<void> {
  if (from !== 'shelves') firebaseGenericTag('tindra_sg_catalogo_escanear')
  firebaseGenericTag('tindra_sg_decision_escanear', {codigo_tienda: storeTag(currentStore().store)})
  const done = scanCode({...shelfScanner(offer), customText: <Instructions from={from} />})
  logStoreView('tieEcoTx_escaner', 'Escaner de Productos')
  await done
}

async function offer(product: StoreProduct): Promise<void> {
  await ask(answer => <ScannedProductSheet line={new CartLine(product)} onClose={answer} />).answered
  firebaseGenericTag('tindra_sg_scan_producto_agregar', {
    id_producto: product.codigoInterno,
    es_combo: String(isCombo(product)),
  })
}

function Instructions({from}: {from: ScanStart}) {
  const leave = () => {
    closeRoute()
    if (from !== 'catalogue' && !isOpen('/tindra/catalogo')) openCatalogue()
    firebaseGenericTag('tindra_sg_pantalla_scan_volver_catalogo')
  }
  return (
    <View style={styles.instructions}>
      <Text style={bodyTextStyle16(withOpacity(kitWhite, 0.9))}>
        Para agregar productos, escanea su código de barra
      </Text>
      <Tap onPress={leave} reach={10} style={styles.link}>
        <Text style={mediumTextStyle(kitWhite)}>Ver menú de tienda</Text>
        <Picture name="chevron_right.svg" width={16} height={16} color={kitWhite} />
      </Tap>
    </View>
  )
}

const styles = StyleSheet.create({
  instructions: {rowGap: 14, alignItems: 'flex-start'},
  link: {flexDirection: 'row', alignItems: 'center', columnGap: 4},
})
