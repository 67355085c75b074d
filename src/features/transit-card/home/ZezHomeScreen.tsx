import {observer} from 'mobx-react-lite'
import {useEffect, useRef, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue} from '@/design/palette'
import {useOlder} from '@/design/lists/ListEnd'
import {Loaded} from '@/design/loading/Loaded'
import {Outdated} from '@/design/loading/Outdated'
import {useFresh} from '@/design/loading/useLoadable'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {useTapPause} from '@/design/useTapPause'
import {PageScroll} from '@/design/lists/PageScroll'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {leaveService} from '@/session/home'
import {AutoTopUpCard} from '../automatic/AutoTopUpCard'
import {CardCarousel} from '../cards/CardCarousel'
import {transitCards} from '../TransitCardStore'
import {logZezView, tagZez} from '../zezEvents'
import {ZezScreen} from '../ZezScreen'
import {ActivationNotice} from './ActivationNotice'
import {usePromotionPopup} from './promotionPopup'
import {RecentTopUps} from './RecentTopUps'
import {TopUpTypeChoice} from './TopUpTypeChoice'

/** The user's cards. Without any, it offers to add the first one. */
export const ZezHomeScreen = observer(function ZezHomeScreen() {
  const {account, complaint, cards, returns} = transitCards()
  useFresh(account.load)
  const view = !account.value ? undefined : cards.length ? 'home' : 'typeChoice'
  useEffect(() => {
    if (view) logZezView(view)
  }, [view, returns])

  if (!view) {
    return (
      <ZezScreen title="Carga zez!" onBack={leaveService}>
        <Loaded of={account} title={complaint || 'No pudimos cargar tus tarjetas'} placeholder={<Placeholder />}>
          {() => null}
        </Loaded>
      </ZezScreen>
    )
  }
  return cards.length ? <CardsHome key={returns} /> : <TopUpTypeChoice onClose={leaveService} />
})

const Placeholder = () => (
  <View aria-busy style={styles.loading}>
    <ShimmerBox width="100%" height={146} borderRadius={18} />
    <ShimmerBox width="100%" height={72} borderRadius={18} />
    {[0, 1, 2].map(row => (
      <ShimmerBox key={row} width="100%" height={44} borderRadius={12} />
    ))}
  </View>
)

const leave = () => {
  tagZez('Home_Volver')
  return leaveService()
}

const CardsHome = observer(function CardsHome() {
  const {account, cards, selectedCard, isActivationDue, older, describeNewCard} = transitCards()
  const [isNoticeClosed, setNoticeClosed] = useState(false)
  const hasNotice = isActivationDue() && !isNoticeClosed
  const scrolling = useOlder(older)
  const {pauseTaps, pausedTaps} = useTapPause()
  const cardId = selectedCard?.tarjetaId
  const formerCardId = useRef(cardId)
  // What appears or vanishes above the cards moves them. If a swipe to another card is the reason, the user can swipe on at
  // once.
  const pause = useEffectEvent(() => {
    if (cardId === formerCardId.current) pauseTaps()
    formerCardId.current = cardId
  })
  useEffect(() => pause(), [hasNotice, account.hasFailed, cardId])
  usePromotionPopup(['inHome'], 1000)
  const addCard = () => {
    tagZez('Home_Agregar_Tarjeta', {Ntarjetas: cards.length})
    logZezView('newCard')
    describeNewCard()
    openRoute('/zez/tipo-de-carga')
  }
  const topUp = () => {
    logZezView('amount')
    tagZez('Home_Cargar', {Ntarjeta: selectedCard?.tarjetaId ?? ''})
    openRoute('/zez/monto', {isAutomatic: false})
  }
  return (
    <ZezScreen
      title="Carga zez!"
      onBack={leave}
      scrolls={false}
      bottom={<OrvelButton label="Cargar" wide onPressed={topUp} />}
      contentStyle={styles.home}
    >
      <PageScroll {...scrolling}>
        <View {...pausedTaps} style={styles.page}>
          <View style={styles.inset}>
            <Outdated of={account} />
          </View>
          {hasNotice && <ActivationNotice onClose={() => setNoticeClosed(true)} />}
          <View style={styles.heading}>
            <Heading size={16} weight={500}>
              Mis tarjetas zez!
            </Heading>
            <Tap onPress={addCard}>
              <Text style={mediumTextStyle(kitBlue)}>+ Agregar tarjeta</Text>
            </Tap>
          </View>
          <CardCarousel />
          <View style={styles.inset}>
            <AutoTopUpCard />
          </View>
          <Heading size={16} weight={500} style={styles.inset}>
            Últimas cargas
          </Heading>
          <RecentTopUps />
        </View>
      </PageScroll>
    </ZezScreen>
  )
})

const styles = StyleSheet.create({
  loading: {rowGap: 20},
  home: {paddingHorizontal: 0},
  page: {rowGap: 16, paddingVertical: 8},
  heading: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 24},
  inset: {marginHorizontal: 24},
})
