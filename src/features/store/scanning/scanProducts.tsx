import {useContext} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {showMessage} from '../../../design/dialogs'
import {closeRoute, isOpen, openRoute, openRoutes} from '../../../design/navigation'
import {kitBlue, kitNavyText, kitWhite, withOpacity} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {ask} from '../../../design/questions'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'
import {firebaseGenericTag} from '../../../platform/analytics'
import {log} from '../../../platform/log'
import {scanCode} from '../../scanner'
import {CartLine} from '../cart/CartLine'
import {isCombo, storeTag} from '../catalogue/products'
import {CartButton} from '../controls/CartButton'
import {logError, logStoreView} from '../storeEvents'
import {currentStore} from '../StoreModule'
import {ScannedProductSheet} from './ScannedProductSheet'

export type ScanStart = 'catalogue' | 'elsewhere'

/** Adds goods off the shelf by their bar codes, one after the other. */
export async function scanProducts(from: ScanStart): Promise<void> {
  firebaseGenericTag('tindra_sg_catalogo_escanear')
  firebaseGenericTag('tindra_sg_decision_escanear', {codigo_tienda: storeTag(currentStore().store)})
  const done = scanCode({
    validator: () => true,
    formats: ['ean8', 'ean13', 'upca', 'code128', 'qrCode'],
    customText: <Instructions from={from} />,
    appBar: <ScannerBar />,
    // The camera goes on under the cart, which the person may have opened meanwhile.
    onCode: code => (openRoutes().at(-1)?.name.startsWith('/') ? undefined : addScanned(code)),
  })
  logStoreView('tieEcoTx_escaner', 'Escaner de Productos')
  await done
}

/** Readers put a sign of the code's kind before it. */
export const cleanCode = (code: string) => (code.includes(']') ? code.slice(3) : code).replace(/[^\w+$]/g, '')

async function addScanned(raw: string): Promise<void> {
  const code = cleanCode(raw)
  if (!code) return logError('Codigo de barras no cumple condiciones para ser un qr valido')
  log.debug('ESTE ES EL QR ESCANEADO Y VALIDADO ', code)
  const product = await currentStore().catalogue.findByBarcode(code)
  if (!product) {
    await showMessage({
      title: 'Producto no identificado',
      message: 'Tuvimos un problema encontrando ese producto.\n Intenta nuevamente',
      primaryLabel: 'Reintentar',
    })
    firebaseGenericTag('tindra_sg_scan_producto_no_es_producto', {id_producto: code})
    return firebaseGenericTag('modal_informacion_ver', {
      funnel_nombre: 'tieEcoTx',
      componenteUi_nombre: 'tieEcoTx_modal_productoNoIdentificado',
      codigo_scan: code,
    })
  }
  if (product.esAlcohol) {
    await showMessage({
      image: (
        <View style={styles.picture}>
          <Picture name="lib/assets/3x/no_alcohol.png" height={110} />
        </View>
      ),
      title: '¡Ups! por ahora no podemos venderte esto',
      message: 'La venta de bebidas alcohólicas solo está disponible en cajas, exhibiendo tu cédula de identidad.',
      primaryLabel: 'Entendido',
    })
    return
  }
  await ask(answer => <ScannedProductSheet line={new CartLine(product)} onClose={answer} />).answered
  firebaseGenericTag('tindra_sg_scan_producto_agregar', {
    id_producto: product.codigoInterno,
    es_combo: String(isCombo(product)),
  })
}

function Instructions({from}: {from: ScanStart}) {
  const leave = () => {
    closeRoute()
    if (from === 'elsewhere' && !isOpen('/tindra/catalogo')) openRoute('/tindra/catalogo')
    firebaseGenericTag('tindra_sg_pantalla_scan_volver_catalogo')
  }
  return (
    <View style={styles.instructions}>
      <Text style={buildTextStyle({color: withOpacity(kitWhite, 0.9)})}>
        Para agregar productos, escanea su código de barra
      </Text>
      <Tap onPress={leave} reach={10} style={styles.link}>
        <Text style={buildTextStyle({color: kitWhite, size: 14, weight: 500})}>Ver menú de tienda</Text>
        <Picture name="chevron_right.svg" width={16} height={16} color={kitWhite} />
      </Tap>
    </View>
  )
}

function ScannerBar() {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  return (
    <View style={[styles.bar, {paddingTop: top}]}>
      <Tap onPress={closeRoute} label="Volver" style={styles.back}>
        <Picture name="arrow_back.svg" width={24} height={24} color={kitBlue} />
      </Tap>
      <Text numberOfLines={1} style={[buildTextStyle({color: kitNavyText, weight: 500}), styles.name]}>
        {currentStore().store.ubicacionNombreApp}
      </Text>
      <CartButton origin="ESCANER" />
    </View>
  )
}

const styles = StyleSheet.create({
  picture: {alignItems: 'center', marginBottom: 16},
  instructions: {rowGap: 14, alignItems: 'flex-start'},
  link: {flexDirection: 'row', alignItems: 'center', columnGap: 4},
  bar: {minHeight: 56, flexDirection: 'row', alignItems: 'center', paddingRight: 16, backgroundColor: kitWhite},
  back: {width: 48, height: 48, marginLeft: 12, alignItems: 'center', justifyContent: 'center'},
  name: {flex: 1, textAlign: 'center'},
})
