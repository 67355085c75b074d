/*
 * Collects card, amount and payment method for a single or nightly top-up and leads on to the next
 * step. One TopUpDraft holds all three; the card row, the amount chips and the payment section
 * observe it and write back to it. Opening the page loads the payment methods and may show a
 * promotion. Continuing is possible once the draft allows it, and then leads to the checkout for a
 * single top-up or to confirmAutoTopUp for a nightly one.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {ExpandArrow} from '@/design/controls/ExpandArrow'
import {askAmount} from '@/design/fields/AmountEntrySheet'
import {openRoute, type Routes} from '@/design/navigation'
import {CardRow} from '@/design/lists/CardRow'
import {pageInFront} from '@/design/pageHandle'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {PaymentType, type PromoShowing} from '@/values/enumerations'
import {pesos} from '@/values/thousands'
import {isWalletReady} from '@/features/wallet'
import {confirmAutoTopUp} from '../automatic/confirmAutoTopUp'
import {usePromotionPopup} from '../home/promotionPopup'
import {returnToZezHome} from '../TransitCardStore'
import {showZezError} from '../ZezErrorPage'
import {flowOf, logZezView, tagZez} from '../zezEvents'
import {ZezScreen} from '../ZezScreen'
import {chooseCard} from './chooseCard'
import {PaymentSection} from './PaymentSection'
import {maxPesos, TopUpDraft} from './TopUpDraft'
import {tellWalletIsClosed} from '@/features/payments'

/**
 * Places that apply to both flows; the nightly one adds 'inChargeAlt'.
 */
const everyTopUp: PromoShowing[] = ['inChargeSpot', 'inChargeBooth']

/** Asks for amount and payment method of a single or nightly top-up. */
export const ZezAmountScreen = observer(function ZezAmountScreen({route}: {route: {params: Routes['/zez/monto']}}) {
  const {isAutomatic, card} = route.params
  // Made once per mounted page. A draft made anew on each render would lose the user's choices.
  const [draft] = useState(() => new TopUpDraft(isAutomatic, card))
  // The user may return here with a card that they have just added.
  useEffect(() => {
    // Without a card in the params the draft keeps its own, so a choice made on this page is not
    // undone.
    if (card) draft.chooseCard(card)
  }, [draft, card])
  // Just before a promotion appears, the amount is cleared, which also disables the button until
  // the user chooses one again. An amount typed earlier stays among the chips.
  usePromotionPopup(isAutomatic ? [...everyTopUp, 'inChargeAlt'] : everyTopUp, 300, () => draft.choosePesos(0))
  useEffect(() => {
    // Taken before loading starts, so that it stands for this page even if another one is in front
    // when loading ends.
    const page = pageInFront()
    const load = async () => {
      const isLoaded = await draft.loadMethods()
      // A failed load is told only if the draft has no method to go on with, and only once this
      // page is back in front.
      if (isLoaded || draft.method || !(await page.isBackInFront())) return
      await showZezError('Error al obtener métodos de pago')
    }
    void load()
    // A nightly top-up that is being changed starts with its present amount. No chip is tapped for
    // it, so it is logged here.
    if (draft.pesos) logAmount(draft, draft.pesos)
  }, [draft])
  const Flujo = flowOf(isAutomatic)
  const goBack = () => {
    tagZez('Monto_Volver', {Flujo})
    returnToZezHome()
  }

  // The button gets no handler while the draft can't continue. That is the case without a card,
  // with 0 pesos, or with a method that can't pay.
  return (
    <ZezScreen
      title={isAutomatic ? 'Carga zez! automática' : '¿Cuánto quieres cargar?'}
      onBack={goBack}
      hasSystemBack={false}
      bottom={
        <OrvelButton label="Continuar" wide onPressed={draft.canContinue ? () => continueWith(draft) : undefined} />
      }
      contentStyle={styles.page}
    >
      <CardChoice draft={draft} />
      <View style={styles.section}>
        <Heading size={16} weight={500}>
          {isAutomatic ? 'Elige el monto que quieres mantener diariamente' : 'Selecciona un monto'}
        </Heading>
        {isAutomatic && (
          <Text style={bodyTextStyle14(kitGreyText)}>
            Entre las 00:00 y 03:00 am cargaremos la diferencia entre tu saldo zez! y el monto seleccionado.
          </Text>
        )}
        <AmountChips draft={draft} />
      </View>
      <View style={styles.section}>
        <Heading size={16} weight={500}>
          Método de pago
        </Heading>
        <PaymentSection draft={draft} />
      </View>
    </ZezScreen>
  )
})

const CardChoice = observer(function CardChoice({draft}: {draft: TopUpDraft}) {
  const [isOpen, setIsOpen] = useState(false)
  const {card, isAutomatic, chooseCard: take} = draft
  // The arrow stays turned for as long as the card choice is open. Closing it without a card
  // leaves the draft as it was.
  const choose = async () => {
    tagZez('Monto_Cambiar_Tarjeta', {Flujo: flowOf(isAutomatic)})
    setIsOpen(true)
    const chosen = await chooseCard(isAutomatic)
    if (chosen) take(chosen)
    setIsOpen(false)
  }
  return (
    <Tap onPress={choose} expanded={isOpen} reach={0} style={styles.card}>
      <Text style={bodyTextStyle14(kitGreyText)}>Para</Text>
      <Text style={[mediumTextStyle(kitNavyText), styles.cardName]}>
        {card && [card.alias, `N°${card.tarjetaId}`].filter(Boolean).join(' • ')}
      </Text>
      <ExpandArrow isOpen={isOpen} />
    </Tap>
  )
})

const AmountChips = observer(function AmountChips({draft}: {draft: TopUpDraft}) {
  const min = draft.minPesos
  const choose = (amount: number) => {
    logAmount(draft, amount)
    draft.choosePesos(amount)
  }
  // A typed amount takes the same path as a tapped chip, so it is logged and selected alike. The
  // draft then offers it as an extra chip unless it equals a preset.
  const type = async () => {
    const amount = await askAmount({
      title: 'Ingresa un monto a cargar',
      description: `Desde ${pesos(min)} hasta ${pesos(maxPesos)}`,
      digits: 5,
      // The limit depends on the flow: 1000 pesos for a single top-up, 2000 for a nightly one.
      complaintAbout: typed => amountComplaint(typed, min),
    })
    // Nothing entered, or 0, keeps the present amount.
    if (amount) choose(amount)
  }
  return (
    <ChoiceGroup label="Monto a cargar">
      <CardRow style={styles.acrossScreen} contentContainerStyle={styles.chips}>
        {draft.amounts.map(amount => (
          <ChoiceChip key={amount} label={pesos(amount)} isOn={amount === draft.pesos} onPress={() => choose(amount)} />
        ))}
        <ChoiceChip label="Otro" icon="edit_icon.png" onPress={type} />
      </CardRow>
    </ChoiceGroup>
  )
})

const logAmount = ({isAutomatic}: TopUpDraft, amount: number) =>
  tagZez('Monto_Seleccion_Monto', {Monto: amount, Flujo: flowOf(isAutomatic)})

/**
 * Both limits are allowed amounts. With a minimum of 1000, 999 and 25,001 get a complaint, while
 * 1000 and 25,000 return the empty text, which means that there is none.
 */
function amountComplaint(typed: number, min: number): string {
  if (typed < min) return `El monto mínimo para cargar es ${pesos(min)}`
  return typed > maxPesos ? `El monto máximo para cargar es ${pesos(maxPesos)}` : ''
}

/**
 * Takes the values out of the draft at the moment of the tap, so later changes to the draft do not
 * reach the next step.
 */
async function continueWith({isAutomatic, pesos: amount, method, card}: TopUpDraft): Promise<void> {
  if (!card || !method) return
  if (!isAutomatic) logZezView('checkout')
  tagZez('Monto_Continuar', {
    Flujo: flowOf(isAutomatic),
    Monto: amount,
    Ntarjeta: card.tarjetaId,
    id_MP: method.code,
    MP: PaymentType[method.kind],
  })
  // Only the wallet needs this extra check. It comes after the tag, so the tap is counted even if
  // the user gets no further.
  if (method.kind === 'wallet' && !(await isWalletReady())) return tellWalletIsClosed()
  if (isAutomatic) confirmAutoTopUp({pesos: amount, card, method})
  else openRoute('/zez/pago', {pesos: amount, card, method})
}

/**
 * The chips' row reaches 24 points further out on both sides, and its inner padding of 24 puts the
 * first chip back in line with the rest of the page.
 */
const styles = StyleSheet.create({
  page: {rowGap: 28},
  section: {rowGap: 12},
  card: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  cardName: {flex: 1},
  acrossScreen: {flexGrow: 0, marginHorizontal: -24},
  chips: {columnGap: 6, paddingHorizontal: 24},
})
