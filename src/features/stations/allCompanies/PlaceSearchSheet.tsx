/*
 * Suggests places in Chile while the user types, and hands the chosen one to the flow's `MapBloc`.
 * `PlaceSearch` holds the text and the suggestions, and the observer renders them as they change.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SearchField} from '@/design/fields/SearchField'
import {closeRoute} from '@/design/navigation'
import {kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {searchPlace, suggestionKeys, suggestPlaces, type PlacePrediction} from '@/platform/mapPlaces'
import {useFlow} from '@/session/useFlow'
import {NoSuggestions} from '../search/NoSuggestions'
import {PlaceSearch} from '../search/PlaceSearch'
import {mapBloc} from './MapBloc'

const services = {
  // Without the country, places abroad could be suggested, where the map has no stations.
  suggest: (text: string) => suggestPlaces(text, {country: 'cl'}),
  find: ({description = ''}: PlacePrediction) => searchPlace(description),
  // This search keeps no history: nothing is remembered, so there is nothing recent to offer.
  recent: async () => [],
  remember: async () => {},
}

/** Searches for a place and moves the map there. */
export const PlaceSearchSheet = observer(function PlaceSearchSheet() {
  const bloc = useFlow(mapBloc)
  // The initializer runs once, so typed text survives renders. The map's centre is likewise taken
  // when the sheet opens.
  const [search] = useState(() => new PlaceSearch(bloc.place.centre, services, 1))
  const select = async (suggestion: PlacePrediction) => {
    const place = await search.select(suggestion, 'Encuentra tu Estación')
    // Without a place the sheet stays open, so the user can pick another suggestion.
    if (!place) return
    closeRoute()
    bloc.search(place)
  }
  const found = search.suggestions.found ?? []
  // Matched to the suggestions by index, so both must come from the same `found`.
  const keys = suggestionKeys(found)
  return (
    <Screen title="Encuentra tu Estación">
      <SearchField value={search.text} onChange={search.type} hint="Calle, comuna o lugar" />
      <View style={styles.results}>
        {found.map((suggestion, index) => (
          <Tap key={keys[index]} onPress={() => select(suggestion)} reach={0} style={styles.result}>
            <Text style={mediumTextStyle(kitNavyText)}>{suggestion.description}</Text>
          </Tap>
        ))}
      </View>
      <NoSuggestions of={search.suggestions} />
    </Screen>
  )
})

const styles = StyleSheet.create({
  results: {rowGap: 10, marginTop: 10},
  result: {paddingHorizontal: 16, paddingVertical: 15, borderRadius: 20, backgroundColor: '#F7F8FE'},
})
