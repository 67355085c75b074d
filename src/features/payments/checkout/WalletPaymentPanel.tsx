/*
 * Shows the wallet in a checkout as one of three tiles: open, loading or closed. On mount the
 * panel asks for the wallet's state again, while the shared wallet account decides what is drawn
 * in the meantime. An open wallet loads its balance panel separately, starts with the balance
 * hidden and offers to add money once it is revealed. The balance's lock state drives the text,
 * the icon, the warning badge and the analytics event.
 */
import {observer} from 'mobx-react-lite'
import {useCallback, useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {fetchPages} from '@/design/fetchPages'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitBlue, kitCardBorder, kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {log} from '@/platform/log'
import {refreshWalletState} from '@/session/paymentMethods/fetchPaymentMethods'
import {canWalletPay, walletAccount} from '@/session/paymentMethods/paymentMethods'
import type {BalanceStatusEnum} from '@/values/enumerations'
import {pesos as inPesos} from '@/values/thousands'
import {loadBalancePanel} from '@/features/wallet'
import {ClosedWalletTile} from './ClosedWalletTile'
import {WalletTile} from './WalletTile'

type WalletPaymentPanelProps = {
  isChosen: boolean
  onPick: () => unknown
  /** The amount of the checkout. */
  pesos?: number
  /** The checkout, for analytics. */
  origin?: string
}

/**
 * The wallet among the payment methods of a checkout. It shows the last known state at once, so that nothing below moves
 * when the same state is received again.
 */
export const WalletPaymentPanel = observer(function WalletPaymentPanel(props: WalletPaymentPanelProps) {
  const {state} = walletAccount()
  // Starts as true because the effect runs only after the first render, which would otherwise show
  // the closed tile for a moment.
  const [isAsking, setIsAsking] = useState(true)
  // Needs a stable identity: the effect below depends on it and would ask again after each render
  // otherwise.
  const refresh = useCallback(async (isOpening: boolean) => {
    setIsAsking(true)
    await refreshWalletState({isOpening})
    setIsAsking(false)
  }, [])
  // `void` discards the promise, since React accepts only a cleanup function or undefined from an
  // effect.
  useEffect(() => void refresh(true), [refresh])
  // Checked before isAsking, so a wallet already known to be able to pay stays usable during the
  // request.
  if (canWalletPay()) return <OpenWalletTile {...props} />
  // Only the REFRESH state gives way to the loader; another closed state keeps its tile while it
  // is asked again. If the state is still REFRESH afterwards, the closed tile takes over.
  if (isAsking && state === 'REFRESH') return <Asking />
  return <ClosedWalletTile state={state} onRefresh={() => refresh(false)} />
})

const Asking = () => (
  <View role="status" aria-label="Orvel Pay" style={styles.asking}>
    <OrvelLoader size={32} />
  </View>
)

type BalancePanel = Awaited<ReturnType<typeof loadBalancePanel>>

const OpenWalletTile = observer(function OpenWalletTile({
  isChosen,
  onPick,
  pesos = 0,
  origin = '',
}: WalletPaymentPanelProps) {
  const [panel, setPanel] = useState<BalancePanel>()
  useEffect(() => {
    const show = (loaded: BalancePanel) => {
      // The user may have left it visible in an earlier checkout.
      loaded.balanceView().hide()
      // Stored only after hiding, so an amount left visible earlier is not drawn first.
      setPanel(loaded)
    }
    // After a failed load the panel stays undefined and the tile keeps its locked look; a tap on
    // the balance tries to load it again.
    loadBalancePanel().then(show, error => log.error('[WalletPaymentPanel] It could not be loaded: ', error))
  }, [])
  // Until the panel has loaded, the balance counts as locked and unknown.
  const {lock, balance} = panel?.balanceView() ?? {lock: 'locked' as const, balance: undefined}
  // Judged only while the balance is visible, so the badge can't give away a hidden amount. For a
  // checkout of 5000, a balance of 4999 is short and 5000 is enough; an unknown balance is never
  // short.
  const isShort = lock === 'unlocked' && balance !== undefined && balance < pesos
  return (
    <WalletTile
      onPress={onPick}
      badge={isShort ? 'Saldo insuficiente' : undefined}
      balance={<Balance lock={lock} pesos={balance} isShort={isShort} />}
      mark={
        <Tap role="radio" checked={isChosen} onPress={onPick} label="Pagar con Orvel Pay">
          <Picture
            name={isChosen ? 'lib/assets/radio_button_filled.png' : 'lib/assets/radio_button_unfilled.png'}
            width={24}
            height={24}
          />
        </Tap>
      }
    >
      {panel && lock === 'unlocked' && <panel.TopUpActions origin={origin} />}
    </WalletTile>
  )
})

type BalanceProps = {lock: BalanceStatusEnum; pesos: number | undefined; isShort: boolean}

function Balance({lock, pesos, isShort}: BalanceProps) {
  const text = bodyTextStyle14(kitGreyText)
  const isShown = lock === 'unlocked'
  // Logs when the balance becomes visible, and once more if it turns short or sufficient while
  // visible.
  useEffect(() => {
    if (isShown) AmplitudService.logEvent('verSaldoWidget', {origen: '', saldo_insuficiente: isShort})
  }, [isShown, isShort])
  if (lock === 'loading') {
    return (
      <View role="status" style={styles.balance}>
        <OrvelLoader size={16} />
        <Text style={text}>{'Cargando saldo '}</Text>
      </View>
    )
  }
  // 'loading' has returned above, so the three other lock states are covered. All rows are built
  // whichever is picked, so the unlocked one must cope with an undefined amount, which it shows as
  // a dash.
  const [words, icon, label] = {
    error: ['Reintentar ver saldo', 'refresh_balance.svg', undefined],
    locked: ['Saldo $****** ', 'wallet_eye_off.svg', 'Mostrar saldo'],
    unlocked: [`Saldo ${pesos === undefined ? '—' : inPesos(pesos)} `, 'wallet_eye_on.svg', 'Ocultar saldo'],
  }[lock]
  return (
    <Tap onPress={toggle} label={label} reach={0} style={[styles.balance, styles.toggle]}>
      <Text style={text}>{words}</Text>
      <Picture name={icon!} width={16} height={16} color={kitBlue} />
    </Tap>
  )
}

/**
 * Gets the panel through the loader rather than from the tile's state, so a tap works before or
 * after a failed load. If fetchPages yields nothing, the tap does nothing.
 */
const toggle = async () => (await fetchPages(loadBalancePanel))?.toggleBalance()

const styles = StyleSheet.create({
  asking: {
    minHeight: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  balance: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  // A larger touch area, which does not cover the name above.
  toggle: {paddingTop: 4, paddingBottom: 14, paddingRight: 24, marginTop: -4, marginBottom: -14},
})
