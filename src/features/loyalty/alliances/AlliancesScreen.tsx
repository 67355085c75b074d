/*
 * Lists the partners on offer as large cards, in the order held by the alliances store. The screen
 * observes the store, so a changed list redraws it, but it does not load the list itself. Each
 * card takes its texts and picture from `partners` and opens the detail screen with only the
 * `kind`, from which that screen looks up the rest.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {kitGreyText, kitNavyText, kitOptionBorder} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, subtitleTextStyle} from '@/design/text'
import {FirebaseTagEvents} from '@/platform/analytics'
import {logBrioCardClick} from '../brioEvents'
import {allianceImage, PaddedLoadingSpinner} from '../programme/brioImages'
import type {Alliances} from '@/values/enumerations'
import {alliances} from './AlliancesStore'
import {partners} from './partners'

export const AlliancesScreen = observer(function AlliancesScreen() {
  // The empty dependency list reports the view once per mount, not each time the store's list
  // changes.
  useEffect(() => FirebaseTagEvents.logScreenView(302, '/brioAli_resumen', 'Brio Alianzas - Resumen', 'brioAli'), [])
  return (
    <Screen title="Alianzas" contentStyle={styles.page}>
      <Heading size={24}>Disfruta a Brio tus puntos con estás alianzas</Heading>
      <Text style={bodyTextStyle16(kitGreyText)}>Descúbrelos y disfruta</Text>
      {alliances().kinds.map(kind => (
        <AllianceCard key={kind} kind={kind} />
      ))}
    </Screen>
  )
})

function AllianceCard({kind}: {kind: Alliances}) {
  const {title, card} = partners[kind]
  const open = () => {
    openRoute('/brio/alianza', {kind})
    // The click name is optional: `latam` and `cencosud` have one, while `sky` has none and opens
    // without a report.
    if (card.click) logBrioCardClick(card.click)
  }
  return (
    <Tap onPress={open} style={styles.card}>
      <NetworkImage
        url={allianceImage(card.picture)}
        placeholder="lib/assets/img_fullscreen_placeholder.png"
        loading={<PaddedLoadingSpinner />}
        style={styles.image}
      />
      <View style={styles.texts}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{title}</Text>
        <Text style={bodyTextStyle16(kitGreyText)}>{card.description}</Text>
        <Text style={[bodyTextStyle14(kitGreyText), styles.tag]}>{card.tag}</Text>
      </View>
    </Tap>
  )
}

/**
 * `overflow` clips the picture to the card's rounded corners. The tag ends up 28 below the
 * description: its margin of 24 plus the row gap of 4.
 */
const styles = StyleSheet.create({
  page: {rowGap: 24, paddingTop: 24},
  card: {borderWidth: 1, borderColor: kitOptionBorder, borderRadius: 12, overflow: 'hidden'},
  image: {width: '100%', height: 132},
  texts: {padding: 16, rowGap: 4},
  tag: {marginTop: 24},
})
