/*
 * Chooses between four outcomes for the footprint of a purchase: nothing, the compensated sum, an
 * offer that leads to the footprint page, or a card that only states the kilograms. The amount in
 * `HuellaCarbono` tells whether it was compensated, while the kilograms come from one field for
 * the compensated footprint and another for the generated one. `appRemoteSettings` picks between
 * offer and plain card and supplies the icon and texts of the offer.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {openOver, openRoute} from '@/design/navigation'
import {kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {NetworkImage} from '@/design/NetworkImage'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {sendEventPair} from '@/platform/analytics'
import {appRemoteSettings} from '@/session/remoteSettings'
import {hundredths} from '@/values/thousands'
import {isFuelSale, type PurchaseReceipt} from './purchaseReceipt'

/** The carbon footprint of a purchase: how it was compensated, or an invitation to compensate it. */
export function ReceiptCarbonBlock({receipt}: {receipt: PurchaseReceipt}) {
  // Only the generated kilograms default to 0, which hides the cards. Missing compensated
  // kilograms stay undefined, so that the sum is still shown, with dashes.
  const {HuellaCarbono, kgHuellaCarbono, kgHuellaCarbonoGenerada = 0} = receipt
  // The amount can't be read: the user may have compensated the footprint already, so that nothing is offered.
  if (HuellaCarbono === undefined) return null
  // This must come before the test of the generated kilograms, or a compensated purchase could be
  // invited to compensate again. A sale without fuel goes on to that test even if the amount is
  // above 0.
  if (isFuelSale(receipt) && HuellaCarbono > 0) return <CompensatedFootprint kilograms={kgHuellaCarbono} />
  // With an amount of 0, a generated footprint of 12.5 kg gets a card and one of 0 kg gets
  // nothing.
  if (kgHuellaCarbonoGenerada <= 0) return null
  return appRemoteSettings.carbonOffer ? (
    <CarbonOfferCard />
  ) : (
    <CarbonFootprintCard kilograms={kgHuellaCarbonoGenerada} />
  )
}

function CompensatedFootprint({kilograms}: {kilograms: number | undefined}) {
  // The customer and Orvel carry half each: 10 kg is shown as 5 and 5. The `&&` keeps undefined as
  // it is, where a division would give NaN and the columns would miss their dash.
  const half = kilograms && kilograms / 2
  const sign = buildTextStyle({color: kitBlue, size: 20, weight: 500})
  return (
    <View style={styles.compensated}>
      <View style={styles.line}>
        <Leaf />
        <Texts title="¡Muy bien!" text="Juntos compensamos en esta carga" />
      </View>
      <View style={styles.sum}>
        <CarbonAmountColumn label="Total" kilograms={kilograms} />
        <Text style={sign}>=</Text>
        <CarbonAmountColumn label="Aporte cliente" kilograms={half} />
        <Text style={sign}>+</Text>
        <CarbonAmountColumn label="Aporte Orvel" kilograms={half} />
      </View>
    </View>
  )
}

/**
 * Only undefined gives the dash. A value of 0 is written as a number.
 */
function CarbonAmountColumn({label, kilograms}: {label: string; kilograms: number | undefined}) {
  return (
    <View style={styles.column}>
      <Text style={captionTextStyle12(kitGreyText)}>{label}</Text>
      <Text style={captionTextStyle12(kitNavyText)}>
        {`${kilograms === undefined ? '—' : hundredths(kilograms)} kg`}
        <Text style={buildTextStyle({color: kitGreyText, size: 10})}>{'  CO2'}</Text>
      </Text>
    </View>
  )
}

function CarbonFootprintCard({kilograms}: {kilograms: number}) {
  return (
    <Card icon={<Leaf />} title="Huella de Carbono de tu carga" text="Compensa tu huella y cuidemos el planeta">
      <View style={styles.made}>
        <Text style={mediumTextStyle(kitNavyText)}>{`${hundredths(kilograms)} kg`}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>CO2</Text>
      </View>
    </Card>
  )
}

/**
 * Takes no kilograms, unlike `CarbonFootprintCard`: the offer reads the same for a footprint of
 * any size.
 */
function CarbonOfferCard() {
  const {carbonOfferIcon, carbonOfferTitle, carbonOfferText} = appRemoteSettings
  // The event is sent first and not awaited, so that the page opens without waiting for it.
  const open = () => {
    sendEventPair({firebase: {name: 'tap_huella_comprobante'}})
    return openOver(() => openRoute('/huella-de-carbono'))
  }
  // Without a remote icon the bundled picture is used, which is also the placeholder while the
  // remote one loads. Both measure 48 by 48, so that the texts don't move.
  const icon = carbonOfferIcon ? (
    <NetworkImage url={carbonOfferIcon} placeholder="icon_huella_de_carbono.svg" fit="contain" style={styles.icon} />
  ) : (
    <Picture name="icon_huella_de_carbono.svg" width={48} height={48} />
  )
  // Only the arrow reacts to a tap, not the whole card. It takes the title as its label because a
  // picture has no text of its own.
  return (
    <Card icon={icon} title={carbonOfferTitle} text={carbonOfferText}>
      <Tap onPress={open} label={carbonOfferTitle}>
        <Picture name="icon_right_arrow.svg" width={24} height={24} />
      </Tap>
    </Card>
  )
}

const Leaf = () => <Picture name="light_leaf_icon.svg" width={48} height={48} />

type CardProps = {icon: ReactNode; title: string; text: string; children: ReactNode}

function Card({icon, title, text, children}: CardProps) {
  return (
    <View style={[styles.line, styles.card]}>
      {icon}
      <Texts title={title} text={text} />
      {children}
    </View>
  )
}

/**
 * The texts take the width that the icon and the children leave, so that a long remote text wraps
 * and doesn't push the children out of the card.
 */
function Texts({title, text}: {title: string; text: string}) {
  return (
    <View style={styles.texts}>
      <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
      <Text style={captionTextStyle12(kitGreyText)}>{text}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  compensated: {padding: 16, rowGap: 12, borderRadius: 18, backgroundColor: kitWhite},
  sum: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  column: {alignItems: 'center', rowGap: 4},
  card: {padding: 16, borderRadius: 16, backgroundColor: kitWhite},
  texts: {flex: 1, rowGap: 4},
  made: {alignItems: 'flex-end'},
  icon: {width: 48, height: 48},
})
