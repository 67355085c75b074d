/*
 * Shows the start page for cash deposits and withdrawals, which share all their code and differ
 * only in the texts and events picked by type. CashHome reads from the preferences whether the
 * introduction has been seen, and then shows either the introduction or the menu. The introduction
 * leads to the menu once its dialog is accepted, and the menu leads to the scanner or to the list
 * of stores.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {showConfirm} from '@/design/dialogs'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {DialogImage} from '@/design/overlays/dialogParts'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, buildTextStyle, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {Tile} from '@/design/Tile'
import {preferences} from '@/platform/preferences'
import {NumberedStepRow} from '../../NumberedStepRow'
import type {CashType} from './cashApi'
import {
  logCashButton,
  logCashClick,
  logCashEntry,
  logCashStep,
  logCashStoresView,
  logCashView,
  wordOf,
} from './cashEvents'
import {scanCashCode} from './scanCashCode'

/**
 * Keyed by CashType, so the type alone selects everything. `seen` is the preference key, and
 * changing it would show the introduction again. A step is a list of pieces, each a text with an
 * optional flag: left out, the piece is emphasised, and false makes it plain. Pieces are joined
 * without a separator, so their spaces at the ends matter.
 */
const texts = {
  ABONO_EFECTIVO: {
    seen: 'kWalletOnboardingCashPaymentPage',
    picture: 'wallet_onboarding_cash_payment.svg',
    barTitle: 'Abona efectivo',
    title: 'Abona efectivo a tu cuenta Orvel Pay',
    steps: [
      [['Dirígete al Tindra más cercano']],
      [['Entrega el efectivo en ', false], ['caja']],
      [['Escanea '], ['el QR y autoriza el abono', false]],
    ],
    notice: 'Sólo se recibirán abonos ',
    scan: 'Escanea el QR y autoriza el abono',
  },
  RETIRO_EFECTIVO: {
    seen: 'kWalletOnboardingWithdrawalPaymentPage',
    picture: 'wallet_onboarding_withdrawal.svg',
    barTitle: 'Retira efectivo',
    title: 'Retira efectivo de tu cuenta Orvel Pay',
    steps: [
      [['Dirígete al Tindra más cercano']],
      [['Indica en ', false], ['caja'], [' el monto a retirar', false]],
      [['Escanea '], ['el QR y autoriza el retiro', false]],
    ],
    notice: 'Todos los retiros de efectivo se realizarán ',
    scan: 'Escanea el QR y autoriza el retiro',
  },
} as const

export const CashTopUpScreen = () => <CashHome type="ABONO_EFECTIVO" />
export const CashWithdrawalScreen = () => <CashHome type="RETIRO_EFECTIVO" />

/**
 * Start page for cash deposits or withdrawals at a store. On first use an introduction in three steps comes before the
 * menu.
 */
function CashHome({type}: {type: CashType}) {
  // Undefined until the preference has been read.
  const [page, setPage] = useState<'intro' | 'menu'>()
  useEffect(() => {
    logCashEntry(type)
    // The mark is written as soon as the introduction is due, not when it is finished. A user who
    // leaves it halfway gets the menu next time.
    void preferences.read(texts[type].seen).then(seen => {
      setPage(seen ? 'menu' : 'intro')
      if (seen) logMenu(type)
      else void preferences.write(texts[type].seen, 'true')
    })
  }, [type])
  // The way to the menu on first use. It logs what the effect logs for returning users, so either
  // way the menu is logged once.
  const openMenu = () => {
    logMenu(type)
    setPage('menu')
  }
  // An empty screen while the preference is read, so that returning users don't see the
  // introduction flash up.
  if (!page) return <Screen />
  return page === 'intro' ? <CashIntro type={type} onDone={openMenu} /> : <CashMenu type={type} />
}

/**
 * Called where the page is chosen and not in CashMenu, so redrawing the menu logs nothing.
 */
function logMenu(type: CashType) {
  logCashButton(`siguiente${wordOf(type)}`)
  logCashView('menu', type)
}

const Title = ({text}: {text: string}) => (
  <Heading size={24} style={styles.centred}>
    {text}
  </Heading>
)

/**
 * In the deposit steps, 'Entrega el efectivo en ' has the flag false and is drawn grey with weight
 * 400, while 'caja' has none and is drawn navy with weight 500. The text of a piece is also its
 * React key, so no two pieces of one step may be equal.
 */
function CashIntro({type, onDone}: {type: CashType; onDone: () => void}) {
  const {picture, title, steps} = texts[type]
  const goOn = async () => {
    // Logged for each press, even if the dialog is then closed without an answer.
    logCashStep('onboarding', type, 'Siguiente')
    const choice = await showConfirm({
      topControl: <DialogImage asset="tindra_icon.svg" />,
      title: 'Servicio disponible sólo en algunas tiendas Tindra',
      message: 'Revisa el listado de tiendas para confirmar disponibilidad del servicio.',
      primaryLabel: 'Entendido',
    })
    // Without an answer the introduction stays open, and the user can press "Siguiente" again.
    if (choice) onDone()
  }
  return (
    <Screen
      hasCross
      bottom={
        <View style={styles.bottom}>
          <Text style={[captionTextStyle12(kitGreyText), styles.centred]}>Disponible sólo en tiendas Tindra</Text>
          <OrvelButton label="Siguiente" wide onPressed={goOn} />
        </View>
      }
      contentStyle={styles.page}
    >
      <Picture name={picture} width={180} height={180} />
      <Title text={title} />
      <View style={styles.steps}>
        {steps.map((pieces, index) => (
          <NumberedStepRow key={index} step={index + 1}>
            <Text style={bodyTextStyle16(kitGreyText)}>
              {pieces.map(([piece, isStrong = true]) => (
                <Text
                  key={piece}
                  style={buildTextStyle({color: isStrong ? kitNavyText : kitGreyText, weight: isStrong ? 500 : 400})}
                >
                  {piece}
                </Text>
              ))}
            </Text>
          </NumberedStepRow>
        ))}
      </View>
    </Screen>
  )
}

/**
 * The notice ends with a space, because the emphasised "en billetes" follows it directly in the
 * same text.
 */
function CashMenu({type}: {type: CashType}) {
  const {picture, barTitle, title, notice, scan} = texts[type]
  // Passes the type on, so that the scan is tied to the operation the user came for.
  const openScanner = () => {
    logCashStep('seleccionSubHome', type, 'Abrir escáner')
    logCashClick('card_clic', 26, `card_escaner${wordOf(type)}`)
    return scanCashCode(type)
  }
  // Sends the view event of the store list here, before the route opens, in addition to the step
  // and the click that both tiles log.
  const openStores = () => {
    logCashStep('seleccionSubHome', type, 'Ver tiendas Tindra habilitadas')
    logCashClick('card_clic', 26, `card_tiendas${wordOf(type)}`)
    logCashStoresView()
    openRoute('/orvelpay/efectivo/tiendas', {type})
  }
  return (
    <Screen title={barTitle} contentStyle={styles.page}>
      <Picture name={picture} width={180} height={180} />
      <Title text={title} />
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {notice}
        <Text style={subtitleTextStyle({color: kitNavyText})}>en billetes 💸</Text>
      </Text>
      <View style={styles.options}>
        <Tile picture="scan_icon.svg" title="Abrir escáner" text={scan} onPress={openScanner} />
        <Tile
          picture="pin_map_icon.svg"
          title="Ver tiendas Tindra habilitadas"
          text="Revisa las tiendas disponibles "
          onPress={openStores}
        />
      </View>
    </Screen>
  )
}

/**
 * `page` centres its children, so the steps and the options need `stretch` to fill the width
 * instead of shrinking to their content.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', rowGap: 16},
  centred: {textAlign: 'center'},
  bottom: {rowGap: 12},
  steps: {alignSelf: 'stretch', rowGap: 16, marginTop: 8},
  options: {alignSelf: 'stretch', rowGap: 12, marginTop: 8},
})
