/*
 * Shows the home of the business account: balance, pending declarations, and the ways to top up,
 * withdraw, see movements or change the account. Data comes from the wallet store, which
 * reloadBalances refreshes on return, on pull and before a withdrawal. A short animation covers
 * the page first, and after it the content appears whether or not the data has arrived, so the
 * parts that need the account are left out while it is missing. The actions log the selection
 * before they open the next page or sheet.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {useReturn} from '@/design/loading/useLoadable'
import {BackGuard} from '@/design/overlays/BackGuard'
import {closeService, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBlue, kitGreyText, kitNavy, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle, titleTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {openAccountData} from '../accountData/openAccountData'
import {PendingDeclarationsNotice} from '../declarations/PendingDeclarationsNotice'
import {WalletAge} from '../home/WalletAge'
import {WalletBalanceAmount} from '../home/WalletBalanceAmount'
import {WalletHomeTopBar} from '../home/WalletHomeScreen'
import {openMovementHistory} from '../movements/openMovementHistory'
import {useFreshBalance} from '../useFreshBalance'
import {logHomeSelection} from '../walletEvents'
import {reloadBalances, wallet} from '../WalletStore'
import {openAccountSwitchSheet} from './AccountSwitchSheet'

/**
 * Milliseconds the animation stays after the page mounts. It is a fixed time and does not wait for
 * the balance.
 */
const arrivalMs = 1200

export const BusinessHomeScreen = observer(function BusinessHomeScreen() {
  // Starts as true and turns false once, so the animation does not play again while this page
  // stays mounted, for example after coming back from the movements.
  const [isArriving, setIsArriving] = useState(true)
  const {businessAccount: account, home} = wallet()
  // Before the home is loaded the empty object stands in, which leaves both values undefined
  // instead of failing.
  const {actualizacionDatosNormativo: data, contadorFormularios: declarations} = home?.usuario ?? {}
  // Either an update of the user's data or at least one declaration makes the notice certain. With
  // 2 declarations this is true; with 0 it depends on the data alone. When the home is loaded but
  // the count is undefined, the notice below is still rendered, with isSure telling it that
  // nothing is confirmed.
  const isDue = data?.requiereActualizar || !!declarations
  // These hooks stand before the choice between animation and content, so they already apply while
  // the animation is shown.
  useReturn(reloadBalances)
  useFreshBalance()
  useEffect(() => {
    const timer = setTimeout(() => setIsArriving(false), arrivalMs)
    // Stops the timer if the page is left before the time is over, so no state is set after
    // unmounting.
    return () => clearTimeout(timer)
  }, [])
  return (
    <View style={styles.page}>
      <BackGuard onBack={() => {}} />
      {isArriving ? (
        <View aria-busy style={styles.arrival}>
          <Picture name="lib/assets/anim/commerce_home_transition.json" width={240} height={240} />
        </View>
      ) : (
        <>
          <WalletHomeTopBar onBack={leave} />
          <PullToRefresh onRefresh={reloadBalances} style={styles.page} contentContainerStyle={styles.content}>
            <WalletAge load={reloadBalances} />
            <View style={styles.card}>
              <View style={styles.line}>
                <Picture name="wallet_logo_red_blue.svg" width={100} />
                <Picture name="business_badge.svg" width={24} height={24} />
              </View>
              {account && (
                <Tap
                  onPress={changeAccount}
                  label={`Cuenta N° ${account.cuentaId}, cambiar cuenta`}
                  style={styles.line}
                >
                  <Text style={bodyTextStyle14(kitGreyText)}>
                    Cuenta N°<Text style={{color: kitBlue}}>{` ${account.cuentaId}`}</Text>
                  </Text>
                  <Picture name="chevron_down.svg" width={18} height={18} color={kitBlue} />
                </Tap>
              )}
              {(isDue || (home && declarations === undefined)) && (
                <View style={styles.due}>
                  <PendingDeclarationsNotice isSure={isDue} />
                </View>
              )}
              <View>
                <Text style={mediumTextStyle(kitGreyText)}>Saldo </Text>
                <View style={styles.balance}>
                  <WalletBalanceAmount balance={account?.cuentaSaldo} />
                  {account && (
                    <Tap onPress={() => openMovements(account.cuentaId)} role="link">
                      <Text style={mediumTextStyle(kitBlue)}>Ir a movimientos</Text>
                    </Tap>
                  )}
                </View>
              </View>
              <Buttons />
            </View>
            <View style={styles.banner}>
              <Picture name="opay_commerce_home_banner.svg" width="100%" height="100%" fit="cover" />
              <Text style={[titleTextStyle16(kitWhite), styles.words]}>Mueve el dinero de tu negocio sin costo</Text>
            </View>
          </PullToRefresh>
        </>
      )}
    </View>
  )
})

/**
 * Observes the wallet on its own, so a change of the account can redraw the buttons without
 * relying on the page. "Retirar" appears only with an account, while "Abonar" is always drawn and
 * checks for the account when pressed.
 */
const Buttons = observer(function Buttons() {
  const {businessAccount: account} = wallet()
  // The balances are reloaded before the withdrawal opens, and the busy guard wraps the whole
  // sequence, including that wait.
  const withdraw = useBusyGuard(async () => {
    // Stays here without the PIN or a valid session, because the next page would only ask for them again.
    const fetched = await fetchOnPage(reloadBalances, 'Retiro con transferencia')
    // No result, a cancelled or a closed one keeps the user on this page. Other answers go on to
    // the check of the account.
    if (!fetched || ['cancelled', 'closed'].includes(fetched.answer)) return
    // Read from the store again after the wait, because the account captured at render may be
    // older than the reloaded one. The logged balance is therefore the new one.
    const fresh = wallet().businessAccount
    if (!fresh) return
    logSelection('Retirar', fresh.cuentaSaldo)
    // The withdrawal is opened with isBusiness so that it is told which of the user's accounts is
    // meant.
    openRoute('/orvelpay/retiro/banco', {isBusiness: true})
  })
  const topUp = async () => {
    // The button is visible before the account has loaded, and without its id there is nothing to
    // open.
    if (!account) return
    logSelection('Abonar', account.cuentaSaldo)
    await openAccountData('Abonar con Transferencia', account.cuentaId)
  }
  return (
    <View style={styles.buttons}>
      <View style={styles.button}>
        <OrvelButton label="Abonar" wide onPressed={topUp} />
      </View>
      {account && (
        <View style={styles.button}>
          <OrvelButton label="Retirar" wide style={OrvelButtonStyle.outlined} onPressed={withdraw} />
        </View>
      )}
    </View>
  )
})

/**
 * The balance is added only when it is known. A balance of 0 is still sent, because the test is
 * against undefined: ('Retirar', 0) logs both properties, while ('Movimientos') logs the name
 * alone.
 */
const logSelection = (nombre_cta: string, saldo?: number) =>
  AmplitudService.logEvent('seleccionHomeOrvelPayNegocio', {nombre_cta, ...(saldo !== undefined && {saldo})})

/** Leaves the wallet, which opens with the personal account the next time. */
const leave = closeService

/**
 * Logs through the shared wallet event and not through logSelection, so this choice is not part of
 * the business home's own event.
 */
function changeAccount() {
  logHomeSelection('Cambiar Cuenta')
  return openAccountSwitchSheet('comercio')
}

/**
 * Takes the id as an argument because the link is rendered only when there is an account, which
 * spares a second check here.
 */
function openMovements(accountId: string) {
  logSelection('Movimientos')
  return openMovementHistory(accountId)
}

/**
 * The banner clips its picture to the rounded corners, and its words are positioned over the
 * picture, limited to 55% of the width.
 */
const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitSurfaceBlue},
  arrival: {flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: kitNavy},
  content: {paddingHorizontal: 16, paddingTop: 8, paddingBottom: 32, rowGap: 16},
  card: {padding: 20, rowGap: 16, borderRadius: 24, backgroundColor: kitWhite, boxShadow: '0 2px 8px #0C122D1A'},
  line: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', columnGap: 12},
  balance: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 20,
    minHeight: 40,
  },
  // Removes the notice's own margins inside the card.
  due: {marginTop: -16, marginHorizontal: -16},
  buttons: {flexDirection: 'row', columnGap: 8},
  button: {flex: 1},
  banner: {height: 112, justifyContent: 'center', borderRadius: 20, overflow: 'hidden'},
  words: {position: 'absolute', left: 20, maxWidth: '55%'},
})
