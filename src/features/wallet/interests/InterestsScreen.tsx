/*
 * Lets the user choose interests, drawn as cards or as chips from lists in the remote settings.
 * The selection lives outside the components: each `Option` reads and toggles it, and
 * `InterestsPage` reads it to decide whether saving is possible. Both are observers, so a tap
 * updates the option and the button without props between them.
 */
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitWhite,
} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {saveInterests, selectedInterests, skipInterests, toggleInterest} from './interests'

/** Shows the interests as cards or chips, as the remote configuration says. */
export const InterestsScreen = observer(function InterestsScreen() {
  // Any other value, also a missing one, gives the cards.
  return orvelPayRemoteSettings.preferencesScreen === 'chip_opciones' ? <InterestChips /> : <InterestCards />
})

const InterestCards = observer(function InterestCards() {
  // The limit is given twice, to the page for its hint and to each option for toggling. Both have
  // to change together, or the text promises a different number than the options apply.
  return (
    <InterestsPage limit={2}>
      <View style={styles.grid}>
        {orvelPayRemoteSettings.preferenceCards.map(({id, imagen, titulo, descripcion}, index) => (
          <Option key={index} id={id} limit={2} style={styles.card}>
            <NetworkImage url={imagen} fit="contain" style={styles.image} />
            <Text style={mediumTextStyle(kitNavyText)}>{titulo}</Text>
            <Text style={captionTextStyle12(kitGreyText)}>{descripcion}</Text>
          </Option>
        ))}
      </View>
    </InterestsPage>
  )
})

const InterestChips = observer(function InterestChips() {
  // The limit isn't meant per group, since all groups share one selection. `imagen` is put in
  // front of the text as characters here, unlike in the cards, where it is an image address;
  // `trim` removes the space that an empty one would leave.
  return (
    <InterestsPage limit={3}>
      {orvelPayRemoteSettings.preferenceChips.map(({titulo, items}, index) => (
        <View key={index} style={styles.group}>
          <Heading size={16} weight={500}>
            {titulo}
          </Heading>
          <View style={styles.chips}>
            {items.map(({id, imagen, texto}, place) => (
              <Option key={place} id={id} limit={3} style={styles.chip}>
                <Text style={bodyTextStyle14(kitNavyText)}>{`${imagen} ${texto}`.trim()}</Text>
              </Option>
            ))}
          </View>
        </View>
      ))}
    </InterestsPage>
  )
})

const InterestsPage = observer(function InterestsPage({limit, children}: {limit: number; children: ReactNode}) {
  // With nothing selected the button gets `null` instead of a handler, so an empty choice can't be
  // saved from here. Going back runs `skipInterests`.
  return (
    <Screen
      hasCross
      onBack={skipInterests}
      bottom={<OrvelButton label="Guardar" wide onPressed={selectedInterests().length ? saveInterests : null} />}
    >
      <Heading size={24}>Cuéntanos tus intereses para mejorar tu experiencia</Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.hint]}>{`Selecciona hasta ${limit} opciones`}</Text>
      {children}
    </Screen>
  )
})

type OptionProps = {id: string; limit: number; style: object; children: ReactNode}

const Option = observer(function Option({id, limit, style, children}: OptionProps) {
  // The match is by id, not by position: two entries with the same id would appear checked
  // together. The option holds no state itself, which is why the lists can use positions as keys.
  const isChosen = selectedInterests().includes(id)
  // `styles.chosen` comes last so that its colours win over those of the card or chip. It leaves
  // the border's width alone, so choosing doesn't shift the layout.
  return (
    <Tap
      role="checkbox"
      checked={isChosen}
      reach={0}
      onPress={() => toggleInterest(id, limit)}
      style={[style, isChosen && styles.chosen]}
    >
      {children}
    </Tap>
  )
})

/**
 * Two cards of 48.5% and the gap of 8 have to fit in one row: at a width of 343 they take about
 * 341. Below roughly 267 the second card would wrap.
 */
const styles = StyleSheet.create({
  hint: {marginTop: 8, marginBottom: 16},
  grid: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  card: {
    width: '48.5%',
    aspectRatio: 0.97,
    padding: 12,
    rowGap: 4,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  image: {flex: 1},
  group: {rowGap: 10, marginBottom: 20},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 20,
    backgroundColor: kitWhite,
  },
  chosen: {borderColor: kitBlue, backgroundColor: kitBannerBlue},
})
