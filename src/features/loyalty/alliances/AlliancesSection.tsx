/*
 * Shows the partners on offer as a row of small cards, with a link to the full list. `kinds` from
 * the alliances store decides which cards appear and in which order, and the component observes
 * it, so the row follows a later load. A card looks up its texts in `partners` and passes only the
 * `kind` on to the detail screen.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {FirebaseTagEvents} from '@/platform/analytics'
import {logBrioButtonClick, logBrioCardClick} from '../brioEvents'
import {allianceImage, PaddedLoadingSpinner} from '../programme/brioImages'
import type {Alliances} from '@/values/enumerations'
import {alliances} from './AlliancesStore'
import {partners} from './partners'

/** The partner programmes on the home of Brio. */
export const AlliancesSection = observer(function AlliancesSection() {
  const {kinds} = alliances()
  // An empty list is a valid answer of the configuration. It hides the header and its link too,
  // not just the cards.
  if (!kinds.length) return null
  const openAll = () => {
    openRoute('/brio/alianzas')
    logBrioButtonClick('brio_card_alianzas_verTodos')
  }
  return (
    <View>
      <View style={styles.header}>
        <Heading size={14} style={styles.fill}>
          Disfruta tus puntos
        </Heading>
        <Tap onPress={openAll} reach={8}>
          <Text style={bodyTextStyle14(kitBlue)}>Ver todas</Text>
        </Tap>
      </View>
      <CardRow contentContainerStyle={styles.cards}>
        {kinds.map(kind => (
          <AllianceTeaserCard key={kind} kind={kind} />
        ))}
      </CardRow>
    </View>
  )
})

function AllianceTeaserCard({kind}: {kind: Alliances}) {
  const {title, teaser, screenView} = partners[kind]
  const open = () => {
    // The view of the detail screen is reported from here, as `AllianceDetailScreen` reports none
    // itself. The tuple fills the first three arguments, so `latam` sends 303, its path and its
    // name, followed by 'brioAli'. `sky` has no tuple and sends no view.
    if (screenView) FirebaseTagEvents.logScreenView(...screenView, 'brioAli')
    openRoute('/brio/alianza', {kind})
    if (teaser.click) logBrioCardClick(teaser.click)
  }
  return (
    <Tap onPress={open} style={styles.card}>
      <NetworkImage
        url={allianceImage(teaser.picture)}
        placeholder="lib/assets/img_fullscreen_placeholder.png"
        loading={<PaddedLoadingSpinner />}
        style={styles.image}
      />
      <View style={styles.texts}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{title}</Text>
        <Text numberOfLines={2} style={bodyTextStyle14(kitGreyText)}>
          {teaser.description}
        </Text>
        <Text style={[captionTextStyle12(kitNavyText), styles.tag]}>{teaser.tag}</Text>
      </View>
    </Tap>
  )
}

/**
 * The card sets no width of its own: the picture's 104 and the text's 240 make it 344 wide.
 * `marginTop: 'auto'` pushes the tag to the bottom of the 140 high card, however short the
 * description is.
 */
const styles = StyleSheet.create({
  header: {flexDirection: 'row', alignItems: 'center', marginHorizontal: 16, marginBottom: 12},
  fill: {flex: 1},
  cards: {paddingHorizontal: 16, columnGap: 12},
  card: {height: 140, flexDirection: 'row', borderRadius: 12, overflow: 'hidden', backgroundColor: kitWhite},
  image: {width: 104, height: '100%'},
  texts: {width: 240, padding: 16, rowGap: 2},
  tag: {marginTop: 'auto'},
})
