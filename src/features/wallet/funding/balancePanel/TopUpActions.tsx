import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {useEachReturn} from '@/design/loading/useLoadable'
import {kitBannerBlue, kitBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {shareAccountData} from '../../accountData/shareAccountData'
import {balanceView} from '../../payment/BalanceView'
import {wallet} from '../../WalletStore'
import {logPanelClick} from './logPanelClick'
import {canTopUpByCard, topUpOnTheWay} from './topUpOnTheWay'

/** Ways to add money during a checkout, below a visible balance. `origin` names the checkout for analytics. */
export const TopUpActions = observer(function TopUpActions({origin}: {origin: string}) {
  useEachReturn(balanceView().comeBack)
  const hasCard = canTopUpByCard()
  const canShare = !hasCard && !!wallet().personalAccount
  const topUp = () => {
    void topUpOnTheWay()
    if (!hasCard) return
    logPanelClick('abonarSaldo')
    AmplitudService.logEvent('abonarSaldoWidget', {origen: origin})
  }
  return (
    <View style={styles.actions}>
      {canShare && orvelPayRemoteSettings.paymentMethodPanel && (
        <Tap onPress={() => shareAccountData()} style={styles.share}>
          <Text style={mediumTextStyle(kitBlue)}>Compartir datos</Text>
          <Picture name="share_icon.svg" width={18} height={18} color={kitBlue} />
        </Tap>
      )}
      <Tap onPress={topUp} style={styles.chip}>
        <Text style={mediumTextStyle(kitBlue)}>Abonar saldo</Text>
      </Tap>
    </View>
  )
})

const styles = StyleSheet.create({
  actions: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 16,
    pointerEvents: 'box-none',
  },
  share: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  chip: {paddingHorizontal: 14, paddingVertical: 8, borderRadius: 18, backgroundColor: kitBannerBlue},
})
