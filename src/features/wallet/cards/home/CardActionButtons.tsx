/*
 * Draws a card's row of shortcuts and carries them out: scanning the code of a purchase, opening
 * the discounts and opening the currency converter. Each handler logs the choice first and then
 * opens its target. The addresses come with the card, while remote settings decide whether
 * scanning is offered and what the discounts are called. A scanned code travels to the approval
 * page as a route parameter.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitCardBorder, kitDisabledFill, kitDisabledText, kitNavyText, kitWhite} from '@/design/palette'
import {openRoute} from '@/design/navigation'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {scanCode} from '@/features/scanner'
import {funnelOf, logCardButton, logCardChoice, logNamedControl} from '../cardEvents'
import {isPhysical, type Card} from '../cardRecords'
import {meaningOf} from '../cardStates'
import {openCardLink} from '../entries'
import {CameraHint, CodeHelp} from '../scannerTexts'

/** Scanner, discounts and currency converter of a card. */
export function CardActionButtons({card}: {card: Card}) {
  const {urlDescuento, urlConversor} = card.tarjetasInfo
  const funnel = funnelOf(card)
  // A physical card has no scan button, whatever the setting says.
  const canScan = !isPhysical(card) && orvelPayRemoteSettings.nationalPayments
  const scan = () => {
    logCardChoice(card, 'Escanear')
    logCardButton(`${funnel}_boton_escanear`)
    return openCardPurchaseScanner()
  }
  const showBenefits = () => {
    logCardChoice(card, 'Descuentos')
    logNamedControl(`${funnel}_boton_beneficios`)
    // The press is logged even if the card has no such address; `openCardLink` then opens nothing.
    openCardLink(urlDescuento, 'Descuentos')
  }
  const convert = () => {
    logCardChoice(card, 'Convertir')
    logCardButton(`${funnel}_boton_convertir`)
    openCardLink(urlConversor, 'Convertir')
  }
  // A digital card fills three cells of equal width, a physical one two wider cells. On a locked
  // card the scan button keeps its place, but `null` disables it.
  return (
    <View style={styles.row}>
      {canScan && (
        <CardActionButton
          icon="scan_icon_2.svg"
          label="Escanear"
          onPress={meaningOf(card.tarjetaEstado).isLocked ? null : scan}
        />
      )}
      <CardActionButton
        icon="discount_wave.svg"
        label={orvelPayRemoteSettings.benefitsButtonText}
        onPress={showBenefits}
      />
      {/* Takes the place of a third button, so that the other two keep their width. */}
      {!isPhysical(card) && !canScan && <View style={styles.free} />}
      <CardActionButton icon="exchange.svg" label="Convertir" onPress={convert} />
    </View>
  )
}

type CardActionButtonProps = {icon: string; label: string; onPress: (() => unknown) | null}

/**
 * `onPress` alone decides both the behaviour and the grey look, so the two can't disagree.
 */
export const CardActionButton = ({icon, label, onPress}: CardActionButtonProps) => (
  <Tap onPress={onPress} reach={0} style={[styles.button, !onPress && styles.off]}>
    <Picture name={icon} width={28} height={28} color={onPress ? kitBlue : kitDisabledText} />
    <Text numberOfLines={1} style={mediumTextStyle(onPress ? kitNavyText : kitDisabledText)}>
      {label}
    </Text>
  </Tap>
)

/** Matches "6" and eight more characters. */
const isCardPurchaseCode = (code: string) => code.length === 9 && code.startsWith('6')

/** Scans the code with which a shop's page asks for the approval of a purchase. */
async function openCardPurchaseScanner() {
  // The validator and `maxCodeLength` have to agree on nine characters. "6ABCDEFGH" passes,
  // whereas "61234567" has only eight and fails.
  const codigo = await scanCode({
    validator: isCardPurchaseCode,
    maxCodeLength: 9,
    header: <Picture name="physical_card_scan_qr_icon.svg" width={72} height={58} />,
    customText: <CameraHint />,
    manualEntryIcon: <Picture name="scan_qr_example.svg" width={96} height={77} />,
    manualEntryView: <CodeHelp title="Introduce los caracteres cercanos al código QR para continuar" />,
  })
  // Without a code the user stays on the page of the card.
  if (codigo) openRoute('/orvelpay/tarjetas/autorizar', {codigo})
}

/**
 * `free` and `button` need the same `flex`, or the empty cell would change the width of the
 * buttons.
 */
const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 12},
  free: {flex: 1},
  button: {
    flex: 1,
    height: 78,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 4,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  off: {borderColor: kitDisabledFill, backgroundColor: kitDisabledFill},
})
