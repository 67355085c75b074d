/*
 * Leads the user through scanning the shelf products of a campaign and puts them into the cart.
 * `openQuickRedeemScanner` creates one `QuickRedeemScan`, which the overlay receives and
 * `takeScanned` fills product by product. Once it is complete, its lines go into the cart and the
 * cart page follows.
 */
import {openRoute} from '@/design/navigation'
import {ask} from '@/design/questions'
import {preferences} from '@/platform/preferences'
import {pause} from '@/values/pause'
import {scanCode} from '@/features/scanner'
import {CartLine} from '../cart/CartLine'
import {openCart} from '../cart/openCart'
import type {StoreProduct} from '../catalogue/products'
import {ScannedProductSheet} from '../scanning/ScannedProductSheet'
import {isCovered, shelfScanner, tellMisfit} from '../scanning/shelfScanner'
import {currentStore} from '../StoreModule'
import {describeCampaign, type StoreCampaign} from './campaign'
import {
  logIntro,
  logOtherProduct,
  logOtherProductClosed,
  logProductAdded,
  logProductFound,
  logScanner,
} from './campaignEvents'
import {CampaignScanOverlay} from './CampaignScanOverlay'
import {QuickRedeemScan} from './QuickRedeemScan'
import {putIntoCart, tellAdded} from './QuickRedeemSelection'

const introKey = 'kRedeemScannerTutorialCheckboxConst'

export const setScannerIntroDismissed = (isDismissed: boolean) => preferences.write(introKey, String(isDismissed))

/** Opens the scanner for products of the shelves. An introduction comes first until the user turns it off. */
export async function scanCampaign(campaign: StoreCampaign): Promise<void> {
  // Preferences are written as strings, so only the exact text `true` skips the introduction; a
  // missing value shows it.
  if ((await preferences.read(introKey)) === 'true') {
    await openQuickRedeemScanner(campaign)
  } else {
    openRoute('/tindra/canje/escaner', {campaign})
    logIntro(campaign)
  }
}

/** Opens the scanner. The cart takes its place once all products are scanned. Returns `false` if the user leaves before. */
export async function openQuickRedeemScanner(campaign: StoreCampaign): Promise<boolean> {
  // The size is the number of groups, not of SKUs: `[['1'], ['1', '2']]` gives 2, though it lists
  // three SKUs.
  const scan = new QuickRedeemScan(campaign.productos.length)
  const skus = campaign.productos.flat()
  const done = scanCode({
    ...shelfScanner(product => takeScanned(product, campaign, scan)),
    // "Take two, pay for one": both products may have the same barcode.
    repeats: new Set(skus).size < skus.length,
    appBar: undefined,
    showCloseButton: false,
    instructionText: 'Para agregar productos, escanea su código de barra',
    manualHintText: '',
    overlayStays: true,
    overlayBuilder: () => <CampaignScanOverlay campaign={campaign} scan={scan} />,
  })
  // Sent while the scanner is in use; after `await done` it would be sent only at the end.
  logScanner(campaign)
  await done
  return scan.isComplete
}

async function takeScanned(product: StoreProduct, campaign: StoreCampaign, scan: QuickRedeemScan): Promise<void> {
  if (!campaign.productos.flat().includes(product.sku)) {
    logOtherProduct(campaign, product)
    const what = describeCampaign(campaign).kind === 'coupon' ? 'al cupón' : 'a la promoción'
    const message = `Debes escanear solo los productos\nque apliquen ${what}`
    if (await tellMisfit('Producto no aplica', message)) logOtherProductClosed(campaign, product)
    return
  }
  // Runs when the user adds the product in the sheet. Closing the sheet without adding leaves the
  // scan as it was, so an incomplete scan simply goes on with the next barcode.
  const add = (line: CartLine) => {
    scan.add(line)
    logProductAdded(campaign, product)
  }
  await ask(answer => <ScannedProductSheet line={new CartLine(product)} onAdd={add} onClose={answer} />).answered
  logProductFound(campaign, product)
  if (!scan.isComplete) return
  // Comes before the pause, so the cart is already filled while the counter is still on show.
  putIntoCart(currentStore(), campaign, scan.lines)
  // The user sees the complete counter for a moment.
  await pause(2000)
  // The user may have moved on during the pause, so `isCovered()` is asked only now. If it holds,
  // the scan starts anew and the cart page does not open.
  if (isCovered()) scan.beginAnew()
  else openCart('CANJERAPIDO', {replaces: true})
  tellAdded(campaign)
}
