import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View, type NativeScrollEvent} from 'react-native'
import {openRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitBlue, kitNavy, kitNavyText} from '../../../design/palette'
import {PicturePage} from '../../../design/PicturePage'
import {ShimmerBox} from '../../../design/lists/ShimmerBox'
import {Tap} from '../../../design/Tap'
import {mediumTextStyle, subtitleTextStyle} from '../../../design/text'
import {PageScroll} from '../../../design/lists/PageScroll'
import {leaveService} from '../../../session/home'
import {AutoTopUpCard} from '../automatic/AutoTopUpCard'
import {CardCarousel} from '../cards/CardCarousel'
import {transitCards} from '../TransitCardStore'
import {logZezView, tagZez} from '../zezEvents'
import {ZezScreen} from '../ZezScreen'
import {ActivationNotice} from './ActivationNotice'
import {usePromotionPopup} from './promotionPopup'
import {RecentTopUps} from './RecentTopUps'
import {TopUpTypeChoice} from './TopUpTypeChoice'

/** The person's cards; who has none begins with a first one. */
export const ZezHomeScreen = observer(function ZezHomeScreen() {
  const {state, cards, load, returns} = transitCards()
  useEffect(() => void load(), [load])
  const view = state !== 'ready' ? undefined : cards.length ? 'home' : 'typeChoice'
  useEffect(() => {
    if (view) logZezView(view)
  }, [view, returns])

  if (state === 'loading') return <LoadingHome />
  if (typeof state === 'object') {
    return (
      <PicturePage
        picture="square_error.png"
        barTitle="Carga zez!"
        barTitleColor={kitNavy}
        title={state.error}
        titleSize={20}
        onBack={leaveService}
        bottom={<OrvelButton label="Reintentar" wide onPressed={load} />}
      />
    )
  }
  return cards.length ? <CardsHome key={returns} /> : <TopUpTypeChoice onClose={leaveService} />
})

const LoadingHome = () => (
  <ZezScreen title="Carga zez!" onBack={leaveService} contentStyle={styles.loading}>
    <ShimmerBox width="100%" height={146} borderRadius={18} />
    <ShimmerBox width="100%" height={72} borderRadius={18} />
    {[0, 1, 2].map(row => (
      <ShimmerBox key={row} width="100%" height={44} borderRadius={12} />
    ))}
  </ZezScreen>
)

const leave = () => {
  tagZez('Home_Volver')
  return leaveService()
}

const isNearEnd = ({layoutMeasurement, contentOffset, contentSize}: NativeScrollEvent) =>
  contentSize.height - contentOffset.y - layoutMeasurement.height < 50

const CardsHome = observer(function CardsHome() {
  const {cards, selectedCard, isActivationDue, loadMore} = transitCards()
  usePromotionPopup(['inHome'], 1000)
  const addCard = () => {
    tagZez('Home_Agregar_Tarjeta', {Ntarjetas: cards.length})
    logZezView('newCard')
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
      <PageScroll
        contentContainerStyle={styles.page}
        scrollEventThrottle={100}
        onScroll={({nativeEvent}) => isNearEnd(nativeEvent) && void loadMore()}
      >
        {isActivationDue() && <ActivationNotice />}
        <View style={styles.heading}>
          <Text role="heading" style={subtitleTextStyle({color: kitNavyText})}>
            Mis tarjetas zez!
          </Text>
          <Tap onPress={addCard}>
            <Text style={mediumTextStyle(kitBlue)}>+ Agregar tarjeta</Text>
          </Tap>
        </View>
        <CardCarousel />
        <View style={styles.inset}>
          <AutoTopUpCard />
        </View>
        <Text role="heading" style={[subtitleTextStyle({color: kitNavyText}), styles.inset]}>
          Últimas cargas
        </Text>
        <RecentTopUps />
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
