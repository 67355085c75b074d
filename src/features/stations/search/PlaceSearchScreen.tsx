/*
 * Asks for a place on a page of its own and hands the answer back as a promise. Typed text goes to
 * a `PlaceSearch`, which supplies the recent searches and suggestions shown as rows. A recent
 * search answers at once with its stored location, while a suggestion has its location fetched
 * first. Going back, or a submitted search that fails, answers without a place.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {SearchField} from '@/design/fields/SearchField'
import {kitButtonBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {suggestionKeys, type PlacePrediction} from '@/platform/mapPlaces'
import type {Place} from '@/platform/position'
import {addressWords} from '@/values/inputChecks'
import {splitAtMatch} from './highlight'
import {NoSuggestions} from './NoSuggestions'
import {PlaceSearch, type FoundPlace} from './PlaceSearch'

/** Lets the user search for a place. Returns `undefined` when they go back without one. */
export const askPlace = (from: Place) =>
  ask<FoundPlace>(answer => <PlaceSearchScreen from={from} onAnswer={answer} />, 'page').answered

/**
 * Calling `onAnswer` without a place is how the page reports that none was chosen.
 */
type ScreenProps = {from: Place; onAnswer: (place?: FoundPlace) => void}

const PlaceSearchScreen = observer(function PlaceSearchScreen({from, onAnswer}: ScreenProps) {
  // One search lives as long as the page. Its constructor already loads the recent searches, and a
  // later change of `from` would not reach it.
  const [search] = useState(() => new PlaceSearch(from))
  const {text, suggestions, shownRecent} = search
  // Until there are suggestions, the empty list keeps their section hidden.
  const {found = []} = suggestions
  // The keys are matched to the suggestions by index, so both lists have to keep the same order.
  const keys = suggestionKeys(found)
  const select = async (suggestion: PlacePrediction) => {
    const place = await search.select(suggestion, 'Busca una ubicación')
    // After a failure, or when the user leaves the loading page, there is no place and this page
    // stays open with its suggestions.
    if (place) onAnswer(place)
  }
  // Only a failed search leaves the page, and by then `submit` has finished telling the user. A
  // successful one stays, so that a suggestion can be chosen.
  const submit = async () => (await search.submit()) === 'leave' && onAnswer()
  return (
    <Screen title="Busca una ubicación" onBack={() => onAnswer()}>
      <SearchField
        value={text}
        onChange={search.type}
        hint="Busca por ciudad o comuna"
        maxLength={100}
        allowed={addressWords}
        onSubmit={submit}
      />
      {shownRecent.length > 0 && (
        <Section title="Búsquedas recientes">
          {shownRecent.map(recent => (
            <ResultRow
              key={`${recent.latitude} ${recent.longitude}`}
              icon="icon_time_quarter_to.svg"
              address={recent.address}
              query={text.length < 3 ? '' : text}
              onPress={() => onAnswer(search.repeat(recent))}
            />
          ))}
          {search.hasMoreRecent && (
            <Tap onPress={search.toggleRecent} style={styles.more}>
              <Text style={[mediumTextStyle(kitButtonBlue), styles.underlined]}>
                {search.showsAllRecent ? 'Ver menos' : 'Ver más'}
              </Text>
            </Tap>
          )}
        </Section>
      )}
      {!!found.length && (
        <Section title="Sugerencias">
          {found.map((suggestion, index) => (
            <ResultRow
              key={keys[index]}
              icon="icon_search.svg"
              address={suggestion.description ?? ''}
              query={text}
              onPress={() => select(suggestion)}
            />
          ))}
        </Section>
      )}
      <NoSuggestions of={suggestions} />
    </Screen>
  )
})

/**
 * Callers render a section only when it has rows, so a heading does not stand alone.
 */
function Section({title, children}: {title: string; children: React.ReactNode}) {
  return (
    <View style={styles.section}>
      <Heading size={14}>{title}</Heading>
      {children}
    </View>
  )
}

/**
 * An empty `query` means that nothing is highlighted. Recent searches get one while the text has
 * fewer than three characters.
 */
type RowProps = {icon: string; address: string; query: string; onPress: () => unknown}

function ResultRow({icon, address, query, onPress}: RowProps) {
  // The three parts are drawn in their order, and only the middle one is always strong.
  const [before, match, after] = splitAtMatch(address, query)
  // With a query the rest of the address turns grey, so that the match stands out. Without one the
  // whole address is strong.
  const strong = mediumTextStyle(kitNavyText)
  return (
    <Tap onPress={onPress} label={address} style={styles.row} reach={0}>
      <Picture name={icon} width={20} height={20} />
      <Text numberOfLines={2} style={[query ? bodyTextStyle14(kitGreyText) : strong, styles.stretch]}>
        {before}
        <Text style={strong}>{match}</Text>
        {after}
      </Text>
    </Tap>
  )
}

/**
 * Rows have a minimum height instead of a fixed one, so an address of two lines can make its row
 * taller.
 */
const styles = StyleSheet.create({
  section: {marginTop: 24},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 48},
  stretch: {flex: 1},
  more: {alignSelf: 'flex-start', paddingVertical: 8},
  underlined: {textDecorationLine: 'underline'},
})
