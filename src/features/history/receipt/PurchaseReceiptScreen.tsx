/*
 * Shows a receipt as a full page and decides what stands at its foot: the card for the change, the
 * rating card, the button that leads home, or nothing. Both exported screens share one component
 * and differ only in `mode`. A rating comes either from the card or from a sheet that opens by
 * itself, as `appRemoteSettings.ratingCase` says. Both ways end in `showGrade`, which updates this
 * page and passes the grade on to the transaction history.
 */
import {useContext, useEffect, useRef, useState} from 'react'
import {StyleSheet, View, type ScrollView} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {BackGuard} from '@/design/overlays/BackGuard'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {PageScroll} from '@/design/lists/PageScroll'
import {leaveService, returnHome} from '@/session/home'
import {userDataState} from '@/session/appState'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {TransactionStatusCode, VoucherType} from '@/values/enumerations'
import {usualHelpEvents, RatingCard, showServiceRating, type RatedPurchase} from '@/features/rating'
import {transactionHistory} from '../TransactionHistoryController'
import {PurchaseReceiptBody} from './PurchaseReceiptBody'
import {isChangeCollected, isFuelSale, isIslandSale, isSelfService, type PurchaseReceipt} from './purchaseReceipt'
import {ChangeCodeCard} from './ReceiptChange'

type Props = {route: {params: {receipt: PurchaseReceipt; pointsStatus?: TransactionStatusCode}}}

/** The receipt of a purchase in the history, on top of the list. */
export const PurchaseReceiptScreen = ({route}: Props) => <Receipt {...route.params} mode="pushed" />

/** The receipt at the end of a payment: back leads home. */
export const PaymentReceiptScreen = ({route}: Props) => <Receipt {...route.params} mode="replaced" />

function Receipt({receipt, pointsStatus, mode}: Props['route']['params'] & {mode: VoucherType}) {
  // The receipt in the route keeps its old `Evaluacion`, so that a grade given here needs its own
  // state. 0 counts as not rated.
  const [grade, setGrade] = useState(receipt.Evaluacion)
  const [isSkipped, setIsSkipped] = useState(false)
  const scroll = useRef<ScrollView>(null)
  const {bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  const purchase = ratedPurchase(receipt)

  const showGrade = (given: number) => {
    setGrade(given)
    transactionHistory().applyRating(receipt.codigoTx, given)
  }
  useOfferedSurvey(receipt, mode, showGrade)

  // After a payment the header and the `BackGuard` get the same `leaveService`, so that both act
  // alike. A pushed receipt has neither and keeps the usual way back.
  const isEnd = mode === 'replaced'
  // After a self-service refuelling or a sale at the island the user is about to drive off.
  const isInHurry = isEnd && (isSelfService(receipt) || isIslandSale(receipt))
  const asksItself = appRemoteSettings.ratingCase === 'defaultCase' && !isInHurry
  const hasChange = isChangeCollected(receipt)
  // The back end's list of grades has one for each star. Without it there are no stars to tap or to show.
  const hasScale = userDataState.current.evaluaciones.length > 0
  // Change to collect hides the card in each case. A grade that was given shows it even after a
  // skip or when `asksItself` is false. Without a grade, the card must be allowed to ask and must
  // not have been skipped.
  const hasCard = !hasChange && hasScale && (!!grade || (asksItself && !isSkipped))
  const isSheet = hasChange || hasCard
  // An open question holds the button back: with the card shown and a grade of 0 this is false. A
  // grade of 5 makes it true with the card still in place, and a skip makes it true by removing
  // the card.
  const leadsHome = isEnd && !hasChange && (!hasCard || !!grade)
  // Without a foot the page itself must keep clear of the bottom inset: an inset of 34 gives a
  // padding of 24 + 34 = 58, while with a foot it stays 24.
  const hasFoot = isSheet || leadsHome
  return (
    <Screen
      title="Comprobante de compra"
      onBack={isEnd ? leaveService : undefined}
      scrolls={false}
      margin={0}
      background={kitBannerBlue}
      bottom={
        hasFoot && (
          <>
            {hasChange && <ChangeCodeCard receipt={receipt} />}
            {hasCard && (
              <RatingCard
                purchase={purchase}
                grade={grade}
                mode={mode}
                onSkip={() => setIsSkipped(true)}
                onRated={showGrade}
              />
            )}
            {leadsHome && (
              <View style={styles.home}>
                <OrvelButton label="Volver al inicio" height={50} width={Infinity} onPressed={returnHome} />
              </View>
            )}
          </>
        )
      }
      bottomStyle={isSheet ? styles.sheet : undefined}
    >
      <PageScroll
        ref={scroll}
        style={styles.page}
        contentContainerStyle={[styles.content, {paddingBottom: 24 + (hasFoot ? 0 : bottom)}]}
      >
        <PurchaseReceiptBody
          receipt={receipt}
          pointsStatus={pointsStatus}
          onOpened={() => scroll.current?.scrollToEnd({animated: true})}
        />
      </PageScroll>
      {isEnd && <BackGuard onBack={leaveService} />}
    </Screen>
  )
}

/**
 * If `tipoOrigen` is missing, the kind of sale stands in for it: fuel counts as attended, anything
 * else as a shop sale. `fechaTx` is in milliseconds since 1970.
 */
const ratedPurchase = (receipt: PurchaseReceipt): RatedPurchase => ({
  codigoTx: receipt.codigoTx,
  codigoEmpresa: receipt.codigoEmpresa,
  tipoOrigen: receipt.tipoOrigen ?? (isFuelSale(receipt) ? 'COMBUSTIBLE_ASISTIDO' : 'TIENDA'),
  fechaTx: receipt.FechaTrx.getTime(),
})

/**
 * Opens the rating sheet without a tap, unless `ratingCase` is the default one: then the card at the foot asks for the
 * rating.
 */
function useOfferedSurvey(receipt: PurchaseReceipt, mode: VoucherType, onRated: (grade: number) => void) {
  useEffect(() => {
    // `receipt.Evaluacion` is enough here, without the state of the page, because the effect runs
    // only when the receipt opens and both are still equal.
    if (appRemoteSettings.ratingCase === 'defaultCase' || receipt.Evaluacion || isChangeCollected(receipt)) return
    let isShown = true
    // After a payment the spread gets `false`, which adds nothing, and the options hold only
    // `isWanted`. That is a function, not a value, so that it gives the present state of `isShown`
    // whenever it is called, and false once the receipt has closed.
    const options = {...(mode === 'pushed' && fromHistory(receipt)), isWanted: () => isShown}
    void showServiceRating(ratedPurchase(receipt), options).then(async result => {
      // A `reviewed` result counts only once `isSaved` has resolved to true, so that no grade is
      // shown that was not stored. This may happen after the receipt has closed; the history still
      // gets the grade then.
      if (result?.status === 'successful' || (result?.status === 'reviewed' && (await result.isSaved)))
        onRated(result.score)
    })
    return () => void (isShown = false)
    // Only once for each receipt that is opened.
    // oxlint-disable-next-line react-hooks/exhaustive-deps
  }, [])
}

/**
 * The order of the keys matters: `usualHelpEvents` would win over a null of the same name above
 * it, and `opened` wins over both.
 */
const fromHistory = ({codigoEmpresa, tipoOrigen}: PurchaseReceipt) => ({
  funnel: 'his',
  events: {
    // Ratings from the history don't report these events, not even for attended fuel.
    finish: null,
    close: null,
    referralShown: null,
    supportShown: null,
    ...usualHelpEvents,
    opened: {
      firebase: {
        name: 'screen_view',
        parameters: {
          screen_class: 'his_encuestaDeSatisfaccion',
          screen_name: 'Encuesta Satisfaccion desde historial',
          funnel_name: 'his',
          id: 331,
          tipo_origen: tipoOrigen,
          codigo_empresa: codigoEmpresa,
        },
      },
    },
  },
})

const styles = StyleSheet.create({
  page: {flex: 1},
  content: {paddingHorizontal: 16, paddingTop: 8},
  sheet: {paddingTop: 0, borderTopLeftRadius: 20, borderTopRightRadius: 20, backgroundColor: kitWhite},
  home: {paddingHorizontal: 16},
})
