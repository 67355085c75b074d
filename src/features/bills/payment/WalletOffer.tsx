/*
 * Advertises that paying with the wallet costs no service fee, and leads a user without one
 * through opening it. A tap on the tile opens a sheet about the identity card; if the user agrees,
 * the wallet flow starts with payWithWallet as its callback. That callback loads the payment
 * methods again and selects the wallet in the checkout store. Nothing is paid here.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, captionTextStyle12} from '@/design/text'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {openWalletFor} from '@/features/wallet'
import {fetchPaymentMethods} from '@/session/paymentMethods/fetchPaymentMethods'
import {tagBills, tagBillsButton} from '../billEvents'
import type {CheckoutStore} from './CheckoutStore'

/** Tells that the wallet pays no fee. A user without a wallet can open one from here. */
export function WalletOfferTile({store}: {store: CheckoutStore}) {
  // Undefined if the store already has a wallet or the setting is off. The tile then stays as
  // plain information, without the chevron and the tap.
  const offer = !store.wallet && servicesPayRemoteSettings.walletAsMethod ? () => offerWallet(store) : undefined
  const content = (
    <>
      <Picture name="discount-icon.svg" width={24} height={24} />
      <Text style={captionTextStyle12(kitNavyText)}>
        <Text style={buildTextStyle({color: kitNavyText, size: 12, weight: 700})}>Tarifa de servicio $0 </Text>
        pagando con
      </Text>
      <Picture name="orvel-pay-logo.svg" width={56} label="Orvel Pay" />
      {offer && (
        <View style={styles.arrow}>
          <Picture name="chevron-right.svg" width={20} height={20} color={kitBlue} />
        </View>
      )}
    </>
  )
  if (!offer) return <View style={styles.tile}>{content}</View>
  return (
    <Tap onPress={offer} reach={0} style={styles.tile}>
      {content}
    </Tap>
  )
}

/**
 * The prompt is not awaited, because its promise settles only once the sheet is answered. The two
 * tags therefore record the tap and the view of the sheet, whatever the user decides.
 */
function offerWallet(store: CheckoutStore) {
  void showIdCardPrompt(store)
  tagBillsButton('pagCueTx', 'pagCue_boton_OP_CO')
  tagBills('halfModal_interaccion_ver', 'pagCueTx', '/pagCueActOP_half_modal', 68)
}

async function payWithWallet(store: CheckoutStore) {
  // The tile was offered while the store had no wallet, so the methods are loaded again before it
  // is read. Without waiting for this, the check below could still find none.
  await fetchPaymentMethods()
  // If there is still no wallet after loading, the earlier selection stays.
  if (store.wallet) store.selectMethod(store.wallet)
}

/** Tells what the user needs to open a wallet. */
async function showIdCardPrompt(store: CheckoutStore): Promise<void> {
  // "Activar" answers true and the close control answers undefined, so everything below treats a
  // missing answer as a no.
  const isActivating = await ask<boolean>(
    answer => (
      <Sheet onClose={answer} radius={18} label="Activar Orvel Pay">
        <NetworkImage
          url={`${moduleEndpoints().billPayment.imagesUrl}id-card-header.svg`}
          placeholder="id-card-header.svg"
          fit="contain"
          style={styles.picture}
        />
        <View style={styles.close}>
          <CloseControl onPress={() => answer()} on="sheet" />
        </View>
        <View style={styles.sheet}>
          <Heading size={20}>Prepara tu cédula de identidad para activar tu cuenta Orvel Pay</Heading>
          <Text style={bodyTextStyle14(kitGreyText)}>
            Antes de activar tu cuenta, ten lista tu cédula vigente, la necesitarás después.
          </Text>
          <View style={styles.button}>
            <OrvelButton label="Activar" wide onPressed={() => answer(true)} />
          </View>
        </View>
      </Sheet>
    ),
    'sheet',
  ).answered
  // The checkout store travels along in the callback, so the wallet gets selected in the same
  // checkout that the user came from.
  if (isActivating) void openWalletFor(() => payWithWallet(store))
  // Sent for both answers, with a different name for each, and without waiting for the wallet flow
  // to end.
  tagBillsButton('pagCueTx', isActivating ? 'pagCue_activar_OP_CO' : 'pagCue_cerrar_activacion_OP_CO')
}

const styles = StyleSheet.create({
  tile: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    flexWrap: 'wrap',
    columnGap: 8,
    padding: 12,
    borderRadius: 12,
    backgroundColor: kitWhite,
  },
  arrow: {flex: 1, alignItems: 'flex-end'},
  picture: {width: '100%', height: 180},
  close: {position: 'absolute', top: 20, right: 24},
  sheet: {padding: 24, rowGap: 12},
  button: {marginTop: 24},
})
