import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {BackControl} from '@/design/controls/BackControl'
import {useReturn} from '@/design/loading/useLoadable'
import {closeRoute} from '@/design/navigation'
import {PageName} from '@/design/notices/PageName'
import {Retry} from '@/design/notices/Retry'
import {BackGuard} from '@/design/overlays/BackGuard'
import {kitSurfaceBlue} from '@/design/palette'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {PendingWalletAction} from '@/session/links'
import {updateModuleName} from '@/session/moduleName'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {resumeContactsSync} from '../contacts/openContacts'
import {useFreshBalance} from '../useFreshBalance'
import {backAtHome, wallet} from '../WalletStore'
import {CardsEntry} from './CardsEntry'
import {enterWallet, reloadWalletHome} from './enterWallet'
import {FirstTopUpGuide} from './FirstTopUpGuide'
import {HomeHeading} from './HomeHeading'
import {WalletAge} from './WalletAge'
import {WalletBalanceCard} from './WalletBalanceCard'
import {WalletFaqSection} from './WalletFaqSection'
import {WalletLegalFooter} from './WalletLegalFooter'
import {WalletMenuRow} from './WalletMenuRow'
import {WalletPromotionsSection} from './WalletPromotionsSection'

type Params = {route: {params?: {isNew?: boolean}}}

export const WalletHomeScreen = observer(function WalletHomeScreen({route: {params}}: Params) {
  const [showsGuide] = useState(
    () => !!params?.isNew && orvelPayRemoteSettings.firstTopUpStep && PendingWalletAction().isEmpty,
  )
  const topUpButton = useRef<View>(null)
  useEffect(() => {
    void updateModuleName('dravi_billetera')
    void enterWallet()
    void resumeContactsSync()
    return backAtHome.add(reloadWalletHome)
  }, [])
  useReturn(reloadWalletHome)
  useFreshBalance()
  const page = (
    <View style={styles.page}>
      <BackGuard onBack={() => {}} />
      <WalletHomeTopBar />
      <PullToRefresh onRefresh={reloadWalletHome} style={styles.scroll}>
        {wallet().home ? (
          <>
            <View style={styles.balance}>
              <WalletAge load={reloadWalletHome} />
              <WalletBalanceCard topUpButton={topUpButton} />
              <CardsEntry />
              {!wallet().personalAccount && <Retry title="No pudimos cargar tu cuenta" onPress={reloadWalletHome} />}
            </View>
            {wallet().personalAccount && (
              <View style={styles.heading}>
                <HomeHeading text="¿Qué quieres hacer hoy?" />
              </View>
            )}
            <WalletMenuRow />
            <View style={styles.block}>
              <WalletPromotionsSection />
            </View>
            <View style={styles.block}>
              <WalletFaqSection />
            </View>
            <WalletLegalFooter />
          </>
        ) : (
          <Placeholder />
        )}
      </PullToRefresh>
    </View>
  )
  if (!showsGuide) return page
  return (
    <FirstTopUpGuide target={topUpButton} isEmpty={wallet().personalAccount?.cuentaSaldo === 0}>
      {page}
    </FirstTopUpGuide>
  )
})

/** The top bar on the homes of the personal and the business account. */
export function WalletHomeTopBar({onBack = closeRoute}: {onBack?: () => unknown}) {
  const insets = useContext(SafeAreaInsetsContext)
  return (
    <View style={[styles.bar, {paddingTop: (insets?.top ?? 0) + 8}]}>
      <BackControl onPress={onBack} />
      <PageName text="Orvel Pay" />
    </View>
  )
}

function Placeholder() {
  return (
    <View aria-busy style={styles.placeholder}>
      <ShimmerBox width="100%" height={256} borderRadius={32} />
      <ShimmerBox width="100%" height={85} borderRadius={20} />
      <ShimmerBox width={180} height={16} borderRadius={8} />
      <View style={styles.tiles}>
        {[0, 1, 2].map(index => (
          <ShimmerBox key={index} width={102} height={80} borderRadius={18} />
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitSurfaceBlue},
  bar: {paddingHorizontal: 16},
  scroll: {flex: 1},
  balance: {marginTop: 8, paddingHorizontal: 16, rowGap: 16},
  heading: {marginTop: 32, marginHorizontal: 16, marginBottom: 4},
  block: {paddingHorizontal: 16, marginBottom: 32},
  placeholder: {paddingHorizontal: 16, paddingTop: 8, rowGap: 16},
  tiles: {flexDirection: 'row', columnGap: 12},
})
