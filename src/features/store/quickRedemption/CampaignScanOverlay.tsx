/*
 * Lies over the camera while products are scanned for a campaign. The counter follows the
 * QuickRedeemScan, which is changed elsewhere and observed here. The panel at the bottom keeps its
 * own state and needs only the campaign. The layers let touches through wherever they have no
 * control of their own.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {BackControl} from '@/design/controls/BackControl'
import {kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle, subtitleTextStyle, titleTextStyle16} from '@/design/text'
import {Unfolding} from '@/design/motion/Unfolding'
import {currentStore} from '../StoreModule'
import {describeCampaign, type StoreCampaign} from './campaign'
import {CampaignImage} from './CampaignDetailScreen'
import type {QuickRedeemScan} from './QuickRedeemScan'

type CampaignScanOverlayProps = {campaign: StoreCampaign; scan: QuickRedeemScan}

/** Covers the camera with a back button, the counter of products and the campaign. */
export const CampaignScanOverlay = ({campaign, scan}: CampaignScanOverlayProps) => (
  <View style={styles.overlay}>
    <View style={styles.top}>
      <StoreScannerHeader />
      <ScannedProductsCounter scan={scan} />
    </View>
    <QuickRedeemDetailPanel campaign={campaign} />
  </View>
)

function StoreScannerHeader() {
  // The context is null outside a provider, and the inset then counts as 0. With an inset of 44
  // the bar starts at 52.
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  return (
    <View style={[styles.bar, {marginTop: top + 8}]}>
      <BackControl on="picture" />
      <Text numberOfLines={1} style={[subtitleTextStyle({color: kitWhite}), styles.name]}>
        {currentStore().store.ubicacionNombreApp}
      </Text>
    </View>
  )
}

/**
 * Has to be an observer, since the scan object stays the same while its lines change. Without it
 * the counter would keep its first number.
 */
const ScannedProductsCounter = observer(function ScannedProductsCounter({scan}: {scan: QuickRedeemScan}) {
  // With two products needed and one scanned, the text is "1 de 2 producto" beside the blue
  // picture. The second product makes isComplete true and brings the green check.
  const {lines, needed, isComplete} = scan
  return (
    <View role="status" style={styles.counter}>
      {isComplete ? (
        <Picture name="green_circle_check.svg" width={24} height={24} />
      ) : (
        <Picture name="redeem_scanned_products.svg" width={24} height={24} color={kitBlue} />
      )}
      <Text style={mediumTextStyle(kitGreyText)}>{`${lines.length} de ${needed} producto`}</Text>
    </View>
  )
})

const ms = 300

/** The details of the campaign, which open by themselves after two seconds. */
function QuickRedeemDetailPanel({campaign}: {campaign: StoreCampaign}) {
  // Closing needs a state of its own because the content must stay mounted while it folds. A tap
  // leads from open to closing, and onClosed then leads to closed, which removes the content.
  // Going straight to closed would cut the animation off.
  const [state, setState] = useState<'closed' | 'open' | 'closing'>('closed')
  // Runs once after mounting. The cleanup stops the timer if the overlay goes away within the two
  // seconds.
  useEffect(() => {
    const timer = setTimeout(() => setState('open'), 2000)
    return () => clearTimeout(timer)
  }, [])
  const {detailTitle, text} = describeCampaign(campaign)
  // False while closing too, so label and arrow change at the tap and not at the end of the
  // animation. Another tap during the folding opens the panel again.
  const isOpen = state === 'open'
  return (
    <View style={styles.panel}>
      <Tap onPress={() => setState(isOpen ? 'closing' : 'open')} expanded={isOpen} reach={0} style={styles.header}>
        <Text style={[titleTextStyle16(kitNavyText), styles.grows]}>{detailTitle}</Text>
        <Text style={mediumTextStyle(kitBlue)}>{isOpen ? 'Ver menos' : 'Ver más'}</Text>
        <Picture name={isOpen ? 'chevron_up.svg' : 'chevron_down.svg'} width={20} height={20} color={kitBlue} />
      </Tap>
      {state !== 'closed' && (
        <Unfolding isOpen={isOpen} ms={ms} onClosed={() => setState('closed')}>
          <View style={styles.body}>
            <CampaignImage campaign={campaign} />
            <Text style={[bodyTextStyle14(kitGreyText), styles.grows]}>{text}</Text>
          </View>
        </Unfolding>
      )}
    </View>
  )
}

/**
 * With box-none a view ignores touches itself but its children still get them. The overlay fills
 * the whole screen, so without this it would block whatever lies beneath it. The counter and the
 * panel don't have it and do catch touches.
 */
const styles = StyleSheet.create({
  overlay: {...StyleSheet.absoluteFill, justifyContent: 'space-between', pointerEvents: 'box-none'},
  top: {pointerEvents: 'box-none'},
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingLeft: 16,
    paddingRight: 72,
    pointerEvents: 'box-none',
  },
  name: {flex: 1, textAlign: 'center'},
  counter: {
    alignSelf: 'center',
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 10,
    marginTop: 16,
    paddingHorizontal: 20,
    borderRadius: 26,
    backgroundColor: kitWhite,
  },
  panel: {
    // The panel of the scanner covers the lowest 20 points.
    paddingBottom: 20,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: kitWhite,
  },
  header: {height: 56, flexDirection: 'row', alignItems: 'center', columnGap: 8, paddingHorizontal: 20},
  grows: {flex: 1},
  body: {flexDirection: 'row', columnGap: 16, paddingHorizontal: 20, paddingBottom: 16},
})
