import {observer} from 'mobx-react-lite'
import {useEffect, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {Badge} from '@/design/notices/Badge'
import {openRoute} from '@/design/navigation'
import {Notice} from '@/design/notices/Notice'
import {OrvelLoader} from '@/design/OrvelLoader'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitDisabledText,
  kitGreyText,
  kitNavyText,
  kitSurfaceBlue,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {OrvelToastController} from '@/design/toast'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {shareText} from '@/platform/phone/share'
import {canWalletPay} from '@/session/payments/paymentMethods'
import {walletMeaning, type WalletState, type WalletTrouble} from '@/session/payments/walletStates'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {pesos as inPesos} from '@/values/thousands'
import {accountDataText} from '../../accountData/openAccountData'
import {balanceView} from '../../payment/BalanceView'
import {wallet} from '../../WalletStore'
import {canTopUpByCard, topUpOnTheWay} from './topUpOnTheWay'

export type BalanceTileProps = {
  isChosen: boolean
  onPick: () => unknown
  /** The amount of the checkout. */
  pesos?: number
  /** The checkout, for analytics. */
  origin?: string
}

export const WalletBalanceTile = observer(function WalletBalanceTile(props: BalanceTileProps) {
  const {accountState, isAsking, refreshAccountState} = balanceView()
  // Nothing is shown before the first request, because the state from an earlier checkout may be out of date.
  const [hasAsked, setHasAsked] = useState(false)
  useEffect(() => {
    void refreshAccountState()
    setHasAsked(true)
  }, [refreshAccountState])
  if (isAsking || !hasAsked) return <Asking />
  return canWalletPay() ? <ActiveTile {...props} /> : <Unusable state={accountState} />
})

const Asking = () => (
  <View role="status" aria-label="Orvel Pay" style={[styles.tile, styles.asking]}>
    <OrvelLoader size={32} />
  </View>
)

const logClick = (name: 'verSaldo' | 'abonarSaldo') =>
  firebaseGenericTag('boton_clic', {
    id: 28,
    funnel_nombre: 'oPayWidgetPago',
    componenteUi_nombre: `opayWidgetPago_boton_${name}`,
  })

const ActiveTile = observer(function ActiveTile({isChosen, onPick, pesos = 0, origin = ''}: BalanceTileProps) {
  const {lock, balance} = balanceView()
  const isShort = lock === 'unlocked' && balance !== undefined && balance < pesos
  return (
    <View style={styles.tile}>
      <Tap onPress={onPick} forFingersOnly reach={0} style={StyleSheet.absoluteFill} />
      <View style={[styles.line, styles.through]}>
        <View style={styles.untouched}>
          <Picture name="wallet_orvel_account_logo.svg" width={40} height={40} />
        </View>
        <View style={[styles.texts, styles.through]}>
          <View style={[styles.name, styles.untouched]}>
            <Text style={subtitleTextStyle({color: kitNavyText})}>Orvel Pay</Text>
            {isShort && <Badge text="Saldo insuficiente" color={amber} textColor={kitNavyText} />}
          </View>
          <BalanceRow isShort={isShort} />
        </View>
        <Tap role="radio" checked={isChosen} onPress={onPick} label="Pagar con Orvel Pay">
          <Picture
            name={isChosen ? 'lib/assets/radio_button_filled.png' : 'lib/assets/radio_button_unfilled.png'}
            width={24}
            height={24}
          />
        </Tap>
      </View>
      {lock === 'unlocked' && <TopUpActions origin={origin} />}
    </View>
  )
})

const BalanceRow = observer(function BalanceRow({isShort}: {isShort: boolean}) {
  const {lock, balance, toggle} = balanceView()
  const text = bodyTextStyle14(kitGreyText)
  const isShown = lock === 'unlocked'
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
  const press = async () => {
    await toggle()
    logClick('verSaldo')
  }
  const [words, icon, label] = {
    error: ['Reintentar ver saldo', 'refresh_balance.svg', undefined],
    locked: ['Saldo $****** ', 'wallet_eye_off.svg', 'Mostrar saldo'],
    unlocked: [`Saldo ${balance === undefined ? '—' : inPesos(balance)} `, 'wallet_eye_on.svg', 'Ocultar saldo'],
  }[lock]
  return (
    <Tap onPress={press} label={label} reach={0} style={[styles.balance, styles.toggle]}>
      <Text style={text}>{words}</Text>
      <Picture name={icon!} width={18} height={18} color={kitBlue} />
    </Tap>
  )
})

const TopUpActions = observer(function TopUpActions({origin}: {origin: string}) {
  const hasCard = canTopUpByCard()
  const canShare = !hasCard && !!wallet().personalAccount
  const topUp = () => {
    void topUpOnTheWay()
    if (!hasCard) return
    logClick('abonarSaldo')
    AmplitudService.logEvent('abonarSaldoWidget', {origen: origin})
  }
  return (
    <View style={styles.actions}>
      {canShare && orvelPayRemoteSettings.paymentMethodPanel && (
        <Tap onPress={share} style={styles.balance}>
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

async function share(): Promise<void> {
  const outcome = await shareText(accountDataText(), 'Datos de la cuenta').catch(() => undefined)
  if (outcome === 'copied') OrvelToastController.show('Copiamos los datos de tu cuenta', 'success', 3)
}

type Notice = {badge: string; text: string; link?: [text: string, onPress: () => unknown]}

function noticeOf(state: WalletState): Notice {
  const phone: Notice['link'] = [AppConfig.supportPhone.shown, callSupport]
  const inactive: Notice = {
    badge: 'Cuenta inactiva',
    text: 'Por tu seguridad tu cuenta quedó inactiva. ',
    link: ['Recupera tu cuenta.', () => openRoute('/orvelpay/inactiva', {isForCheckout: true})],
  }
  const notices: Record<WalletTrouble, Notice> = {
    unasked: {
      badge: 'Cuenta inactiva',
      text: 'Error en la consulta, por favor ',
      link: ['Vuelve a cargar.', balanceView().refreshAccountState],
    },
    closed: {
      badge: 'Cuenta cerrada',
      text: 'Tu cuenta se encuentra cerrada. Si\ntienes dudas contáctanos al ',
      link: phone,
    },
    blocked: {
      badge: 'Cuenta bloqueada',
      text: 'Por tu seguridad tu cuenta ha sido bloqueada. Recupera tu cuenta desde el home de la app',
    },
    barred: {
      badge: 'Cuenta bloqueada',
      text: 'Tu cuenta se encuentra bloqueada. Si tienes dudas contáctanos al ',
      link: phone,
    },
    opening: inactive,
    inactive,
  }
  return notices[walletMeaning(state).trouble ?? 'inactive']
}

/** Tells why the wallet can't pay now, and what the user can do. */
function Unusable({state}: {state: WalletState}): ReactNode {
  const {badge, text, link} = noticeOf(state)
  return (
    <View style={[styles.tile, styles.unusable]}>
      <View style={styles.line}>
        <Picture name="wallet_orvel_account_logo_inactive.svg" width={40} height={40} />
        <View style={styles.texts}>
          <View style={styles.name}>
            <Text style={subtitleTextStyle({color: kitDisabledText})}>Orvel Pay</Text>
            <Badge text={badge} color={amber} textColor={kitNavyText} />
          </View>
          <View style={styles.balance}>
            <Text style={bodyTextStyle14(kitDisabledText)}>{'Saldo $****** '}</Text>
            <Picture name="wallet_eye_off_inactive.svg" width={18} height={18} />
          </View>
        </View>
        <Picture name="radio_button_disabled.svg" width={24} height={24} />
      </View>
      <Notice>
        {text}
        {link && <InlineLink text={link[0]} onPress={link[1]} />}
      </Notice>
    </View>
  )
}

const amber = '#FFE7A8'

const styles = StyleSheet.create({
  tile: {
    padding: 16,
    rowGap: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  asking: {minHeight: 74, alignItems: 'center', justifyContent: 'center'},
  unusable: {backgroundColor: kitSurfaceBlue},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  texts: {flex: 1, rowGap: 4, alignItems: 'flex-start'},
  name: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 2},
  balance: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  // A larger touch area, which does not cover the name above.
  toggle: {paddingTop: 4, paddingBottom: 14, paddingRight: 24, marginTop: -4, marginBottom: -14},
  actions: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: 16,
    pointerEvents: 'box-none',
  },
  chip: {paddingHorizontal: 14, paddingVertical: 8, borderRadius: 18, backgroundColor: kitBannerBlue},
  // Touches beside the balance reach the tile below and choose it.
  through: {pointerEvents: 'box-none'},
  untouched: {pointerEvents: 'none'},
})
