/*
 * Renders the home pages of the user's digital and physical card. Both screens read the card from
 * the shared cardHome() store and run the same hooks for focus, clean-up and reloading. A missing
 * record, or one of the other kind, gives an empty screen; otherwise a common layout shows the
 * card, with the options and the data toggle that each screen passes in. The hooks come before the
 * early returns, so React sees them in the same order with or without a card.
 */
import {useFocusEffect} from '@react-navigation/native'
import {observer} from 'mobx-react-lite'
import {useCallback, useEffect, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {Outdated} from '@/design/loading/Outdated'
import {useReturn} from '@/design/loading/useLoadable'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {logCardChoice, logCardTap, logCardView, logNamedControl} from '../cardEvents'
import {cardHome} from '../CardHome'
import {isPhysical, type Card, type CardKind} from '../cardRecords'
import {meaningOf} from '../cardStates'
import {cardSecrets} from '../cardSecrets'
import {changeCardPin, returnToCardsHub} from '../entries'
import {CardOption} from '../parts'
import {BackOfficeBlockNotice} from './BackOfficeBlockNotice'
import {CardActionButtons} from './CardActionButtons'
import {CardBlockSwitchRow} from './CardBlockSwitchRow'
import {CardFace} from './CardFace'
import {CardBannerSlot} from './CardPromoBanner'
import {explainDollars} from './explainDollars'
import {showPhysicalCardTips, warnAboutOnlineUse} from './physicalCardSheets'
import {WalletBalancesRow} from './WalletBalancesRow'

/**
 * onShowData works in both directions: the screens pass a toggle that also hides data already on
 * show.
 */
type CardPageProps = {kind: CardKind; card: Card; onShowData: () => unknown; children: ReactNode}

/** The common parts of the pages of digital and physical cards. */
function CardPage({kind, card, onShowData, children}: CardPageProps) {
  // CardPage is not an observer, so it renders again only with its screen. Both screens read
  // tarjetaEstado in their own render, which lets a card that closes while the page is open reach
  // this check.
  if (meaningOf(card.tarjetaEstado).stage === 'closed') return <ClosedCard />
  return (
    <Screen title={card.tipoTarjeta} onBack={returnToCardsHub} contentStyle={styles.page}>
      <Outdated of={cardHome().shown} />
      <CardBannerSlot place="above" kind={kind} />
      <WalletBalancesRow onExplain={() => explainDollars(card)} />
      <CardFace card={card} onShowData={onShowData} />
      <CardBannerSlot place="bottom" kind={kind} />
      <CardActionButtons card={card} />
      <View style={styles.options}>
        <CardBlockSwitchRow card={card} />
        <BackOfficeBlockNotice card={card} />
        {children}
      </View>
    </Screen>
  )
}

/** Shown when the card was closed by phone or by the back office while its page was open. */
const ClosedCard = () => (
  <PicturePage
    picture="physical_card_banner_error_one.svg"
    title="Tu tarjeta fue eliminada"
    text={
      <>
        {'Si no lo pediste, llámanos al '}
        <InlineLink text={AppConfig.supportPhone.shown} onPress={callSupport} />
      </>
    }
    onBack={returnToCardsHub}
    bottom={<OrvelButton label="Ver mis tarjetas" wide onPressed={returnToCardsHub} />}
  />
)

/** Hides the card's data when the user leaves the page, and loads the card when they come back. */
function useOwnCard(kind: CardKind) {
  // useCallback keeps the function identical between renders; a new one each time would make the
  // focus effect run again on every render. The result of comeBackTo is passed on, and React
  // Navigation runs a returned function as clean-up on blur.
  useFocusEffect(useCallback(() => cardHome().comeBackTo(kind), [kind]))
  // With the empty dependency list this clean-up waits for the unmount, so an ordinary re-render
  // does not hide data the user has just asked for.
  useEffect(() => () => cardSecrets().hide(), [])
  useReturn(cardHome().shown.load)
}

/**
 * Leaves the user a way back to the hub while there is no fitting card to draw.
 */
const NoCard = () => <Screen onBack={returnToCardsHub} />

export const DigitalCardHomeScreen = observer(function DigitalCardHomeScreen() {
  // Reading card inside the observer lets the page follow the store. showData is taken off its
  // object, so it must work without `this`.
  const {card, showData} = cardHome()
  useOwnCard('D')
  // Runs on mount, not each time the page regains focus.
  useEffect(() => triggerInAppMessage('/oPayTarDig_home'), [])
  // Hiding returns early and is not logged. Showing is logged before the data is requested, so a
  // failed request still counts as a choice.
  const toggleData = useBusyGuard(() => {
    if (!cardSecrets().areHidden) return cardSecrets().hide()
    logCardChoice(card, 'Ver Datos')
    logNamedControl('oPayTarDig_boton_verDatos')
    return showData()
  })
  // The store is shared by both pages, so a physical record can be in it here; it gives the empty
  // screen instead of a digital page with the wrong options.
  if (!card || isPhysical(card)) return <NoCard />
  // A locked card gets a null onPress for pending purchases, while removal keeps its handler
  // whatever the lock.
  return (
    <CardPage kind="D" card={card} onShowData={toggleData}>
      <CardOption title="Eliminar tarjeta" subtitle="Proceso no reversible" onPress={() => openRemoval(card)} />
      <CardOption
        title="Transacciones pendientes"
        subtitle="Para compras por Webpay"
        onPress={meaningOf(card.tarjetaEstado).isLocked ? null : () => openPendingPurchases(card)}
      />
    </CardPage>
  )
})

export const PhysicalCardHomeScreen = observer(function PhysicalCardHomeScreen({route: {params}}: PhysicalCardProps) {
  const {card} = cardHome()
  // Missing params and a missing flag both become false, so the effect below depends on a plain
  // boolean.
  const showsTips = !!params?.showsTips
  useOwnCard('F')
  // The tips take the place of the in-app message, so the two do not compete for the screen.
  useEffect(() => {
    if (showsTips) showPhysicalCardTips()
    else triggerInAppMessage('/oPayTarFis_home')
  }, [showsTips])
  // Unlike the digital page, showing goes through a warning sheet that does its own logging. The
  // card check is needed because this callback is created before the empty-screen return.
  const toggleData = useBusyGuard(() =>
    cardSecrets().areHidden ? card && warnAboutOnlineUse(card) : cardSecrets().hide(),
  )
  if (!card || !isPhysical(card)) return <NoCard />
  const isLocked = meaningOf(card.tarjetaEstado).isLocked
  return (
    <CardPage kind="F" card={card} onShowData={toggleData}>
      <CardOption
        title="Cambiar clave de tarjeta física"
        subtitle="Crea otra clave para pagos presenciales"
        onPress={isLocked ? null : () => changeCardPin(card.tarjetaId)}
      />
      <CardOption title="Eliminar tarjeta" subtitle="Proceso no reversible" onPress={() => openRemoval(card)} />
    </CardPage>
  )
})

type PhysicalCardProps = {route: {params?: {showsTips?: boolean}}}

/**
 * The kind comes from the record, not from the calling screen: a physical card logs
 * 'physicalRemoval' and opens the route with 'F', a digital one logs 'digitalRemoval' and sends
 * 'D'. DeleteCardScreen picks its wording from that value.
 */
function openRemoval(card: Card) {
  const isOfPlastic = isPhysical(card)
  logCardChoice(card, 'Eliminar')
  logCardView(isOfPlastic ? 'physicalRemoval' : 'digitalRemoval')
  logCardTap(`${isOfPlastic ? 'oPayTarFis' : 'oPayTarDig'}_card_eliminarTarjeta`)
  openRoute('/orvelpay/tarjetas/eliminar', {kind: isOfPlastic ? 'F' : 'D'})
}

/**
 * Only the digital page offers this option, so the event name needs no choice by kind.
 */
function openPendingPurchases(card: Card) {
  logCardChoice(card, 'Transacciones Pendientes')
  logCardTap('oPayTarDig_card_transaccionesPendientes')
  openRoute('/orvelpay/tarjetas/autorizar', {codigo: ''})
}

const styles = StyleSheet.create({page: {rowGap: 20}, options: {rowGap: 12}})
