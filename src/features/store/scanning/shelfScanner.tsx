import {useContext} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {BackControl} from '@/design/controls/BackControl'
import {showMessage} from '@/design/dialogs'
import {openRoutes} from '@/design/navigation'
import {DialogImage} from '@/design/overlays/dialogParts'
import {kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {subtitleTextStyle} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {log} from '@/platform/log'
import type {ScannerOptions} from '@/features/scanner'
import type {StoreProduct} from '../catalogue/products'
import {CartButton} from '../controls/CartButton'
import {logCartError, logComponent} from '../storeEvents'
import {currentStore} from '../StoreModule'

/** Options of a scanner for the barcodes of products. `take` is called with each product. */
export const shelfScanner = (take: (product: StoreProduct) => unknown) =>
  ({
    validator: () => true,
    formats: ['ean8', 'ean13', 'upca', 'code128', 'qrCode'],
    maxCodeLength: 20,
    appBar: <ScannerBar />,
    async onCode(code) {
      if (isCovered()) return
      const product = await identify(code)
      if (product) await take(product)
    },
  }) satisfies ScannerOptions

/** Returns whether the cart or another page covers the scanner, whose camera stays on below. */
export const isCovered = () => !!openRoutes().at(-1)?.name.startsWith('/')

/** Some readers put a symbology identifier such as "]E0" before the code. */
const cleanCode = (code: string) => (code.includes(']') ? code.slice(3) : code).replace(/[^\w+$]/g, '')

/** Returns the product of a barcode. When it can't be sold with the app, the user reads why. */
async function identify(raw: string): Promise<StoreProduct | undefined> {
  const code = cleanCode(raw)
  if (!code) {
    logCartError('Codigo de barras no cumple condiciones para ser un qr valido')
    return undefined
  }
  log.debug('ESTE ES EL QR ESCANEADO Y VALIDADO ', code)
  const product = await currentStore().catalogue.findByBarcode(code)
  if (!product) await tellUnknown(code)
  if (!product?.esAlcohol) return product
  await showMessage({
    image: <Picture name="lib/assets/3x/no_alcohol.png" height={110} />,
    title: '¡Ups! por ahora no podemos venderte esto',
    message: 'La venta de bebidas alcohólicas solo está disponible en cajas, exhibiendo tu cédula de identidad.',
    primaryLabel: 'Entendido',
  })
  return undefined
}

async function tellUnknown(code: string): Promise<void> {
  firebaseGenericTag('tindra_sg_scan_producto_no_es_producto', {id_producto: code})
  logComponent('modal_informacion_ver', 'tieEcoTx', modal, {codigo_scan: code})
  await tellMisfit('Producto no identificado', 'Tuvimos un problema encontrando ese producto.\n Intenta nuevamente', {
    label: 'Reintentar',
    code,
  })
}

const modal = 'modal_productoNoIdentificado'

/** Tells the user that a scanned product can't be added. Returns `false` when they go back without the button. */
export async function tellMisfit(title: string, message: string, {label = 'Entendido', code = ''} = {}) {
  const image = <DialogImage asset="error_icon.svg" />
  if ((await showMessage({image, title, message, primaryLabel: label})) !== 'primary') return false
  logComponent('modal_informacion_clic', 'tieEcoTx', modal, {codigo_scan: code, boton_cta: 'reintentar'})
  return true
}

function ScannerBar() {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  return (
    <View style={[styles.bar, {paddingTop: top}]}>
      <BackControl />
      <Text numberOfLines={1} style={[subtitleTextStyle({color: kitNavyText}), styles.name]}>
        {currentStore().store.ubicacionNombreApp}
      </Text>
      <CartButton origin="ESCANER" />
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {minHeight: 56, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, backgroundColor: kitWhite},
  name: {flex: 1, textAlign: 'center'},
})
