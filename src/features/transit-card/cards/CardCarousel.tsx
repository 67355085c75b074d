import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {kitBannerBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {mediumTextStyle12, titleTextStyle20} from '@/design/text'
import {transitCards} from '../TransitCardStore'
import type {ZezCard} from '../zezRecords'
import {openCardOptions} from './cardOptions'

/** The user's cards. The one in the middle is selected. */
export const CardCarousel = observer(function CardCarousel() {
  const {cards, selectedIndex, select} = transitCards()
  return (
    <BannerCarousel
      // Another order begins with the selected card again.
      key={cards.map(({tarjetaId}) => tarjetaId).join()}
      itemCount={cards.length}
      initialIndex={selectedIndex}
      viewportFraction={0.8}
      hasButtons
      onPageChanged={index => select(cards[index]!)}
      itemBuilder={index => <CardTile card={cards[index]!} isSelected={index === selectedIndex} />}
    />
  )
})

function CardTile({card, isSelected}: {card: ZezCard; isSelected: boolean}) {
  return (
    <View style={[styles.tile, !isSelected && styles.aside]}>
      <View style={styles.line}>
        <Text numberOfLines={1} style={[titleTextStyle20(kitWhite), styles.alias]}>
          {card.alias}
        </Text>
        <Tap onPress={() => openCardOptions(card)} label={`Opciones de ${card.alias || card.tarjetaId}`} reach={8}>
          <Picture name="icon_options" width={22} height={22} color={kitWhite} />
        </Tap>
      </View>
      <View style={styles.line}>
        <View style={styles.number}>
          <Text style={mediumTextStyle12('#3E64FB')}>{`Nº ${card.tarjetaId}`}</Text>
        </View>
        <Picture name="lib/assets/zez_logo.png" width={55} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  tile: {
    minHeight: 146,
    justifyContent: 'space-between',
    marginHorizontal: 8,
    padding: 16,
    borderRadius: 18,
    backgroundColor: '#3272C7',
  },
  aside: {opacity: 0.5, transform: [{scale: 0.9}]},
  line: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', columnGap: 12},
  alias: {flex: 1},
  number: {paddingHorizontal: 10, paddingVertical: 4, borderRadius: 12, backgroundColor: kitBannerBlue},
})
