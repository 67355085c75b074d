/*
 * Asks the user for a place on a page of its own and hands the result back as a promise. Typed
 * text goes through TextSearch to suggest, which fetches predictions and, for an address, keeps
 * only streets. Choosing a prediction fetches its details, and only a complete answer closes the
 * question. The kind decides the wording, the types asked for and how strict the checks are.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {showUnexpectedError} from '@/design/dialogs'
import {FieldClearButton} from '@/design/fields/FieldClearButton'
import {NoResults} from '@/design/fields/NoResults'
import {TextSearch} from '@/design/fields/TextSearch'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {kitGreyText, kitNavyText, kitSurfaceBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {TextField} from '@/design/TextField'
import {bodyTextStyle14} from '@/design/text'
import {log} from '@/platform/log'
import {
  findAddress,
  suggestionKeys,
  suggestPlaces,
  type PlacePrediction,
  type StreetAddress,
} from '@/platform/mapPlaces'
import type {Place} from '@/platform/position'
import {addressWords} from '@/values/inputChecks'
import type {DestinationType} from '@/values/enumerations'
import {showCourierNotice} from '../courierNotice'
import {logShippingView} from '../shippingEvents'

/**
 * The place and the street's parts come from findAddress, the description from the prediction that
 * was tapped.
 */
type FoundPlace = Place & StreetAddress & {description: string}

/**
 * Lets the user search for an address, or for a place near which they want a point. Returns `undefined` when they go
 * back.
 */
export function askDestinationPlace(kind: DestinationType): Promise<FoundPlace | undefined> {
  if (kind === 'address') logShippingView(281, 'buscDirPart', 'Buscador dirección particular')
  else logShippingView(311, 'buscLugarRef', 'Buscador lugar de referencia')
  return ask<FoundPlace>(answer => <DestinationSearchPage kind={kind} onAnswer={answer} />, 'page').answered
}

/**
 * Needs at least three parts between commas as well as a fitting type. "Los Aromos 120, Ñuñoa,
 * Chile" has three and can pass; "Ñuñoa, Chile" has two and is dropped. A missing description
 * counts as one empty part and is dropped too.
 */
const isStreet = ({description = '', types}: PlacePrediction) =>
  description.split(',').length > 2 && types.some(type => ['street_address', 'route', 'geocode'].includes(type))

/** Returns suggestions for a typed address or place name. */
async function suggest(kind: DestinationType, text: string) {
  // A reference may also be a shop or a whole district, so its predictions are returned
  // unfiltered. Both kinds are limited to Chile.
  const types = kind === 'address' ? ['address'] : ['geocode', 'establishment']
  const places = await suggestPlaces(text, {types, country: 'cl'})
  return kind === 'address' ? places.filter(isStreet) : places
}

type PageProps = {kind: DestinationType; onAnswer: (place?: FoundPlace) => void}

const DestinationSearchPage = observer(function DestinationSearchPage({kind, onAnswer}: PageProps) {
  // The initialiser runs once, so one search lives as long as the page. Made anew at each render,
  // it would lose the text and the results.
  const [search] = useState(() => new TextSearch(text => suggest(kind, text), {letters: 3}))
  // The function type is passed on without its object, so TextSearch has to keep it bound.
  const {text, type, found} = search
  // Runs parallel to found: the key at an index belongs to the prediction at that index.
  const keys = suggestionKeys(found)
  const choose = async ({placeId, description = ''}: PlacePrediction) => {
    if (!placeId) return
    // A failed lookup is logged and leaves no answer, which leads to the error dialog below. If
    // fetched itself is missing, choose ends without a message.
    const fetched = await fetchOnPage(
      () => findAddress(placeId).catch(error => log.error('Error in Google Autocomplete request. Error=> ', error)),
      'Dirección de envío',
    )
    if (!fetched) return
    const {answer} = fetched
    if (!answer) return showUnexpectedError()
    // Street corners, for example, have none.
    if (kind === 'address' && !answer.street) return showCourierNotice('Esta dirección no tiene calle. Elige otra.')
    // The description comes last, so it would win over a field of the same name in the answer.
    onAnswer({...answer, description})
  }
  return (
    <Screen title="Dirección de envío" onBack={() => onAnswer()} contentStyle={styles.page}>
      <TextField
        label={kind === 'address' ? 'Dirección' : 'Dirección o referencia'}
        value={text}
        onChange={type}
        maxLength={50}
        allowed={addressWords}
        capitalize="words"
        autoComplete="off"
        submitKey="done"
        autoFocus
        trailing={!!text && <FieldClearButton onTap={() => type('')} />}
      />
      {!text && (
        <Text style={[bodyTextStyle14(kitGreyText), styles.advice]}>
          {kind === 'address'
            ? 'Escribe la calle y el número, y elige la dirección de la lista.'
            : 'Escribe una calle, una comuna o un lugar conocido, y elígelo de la lista.'}
        </Text>
      )}
      <NoResults of={search} />
      {!!found?.length && (
        <View style={styles.results}>
          {found.map((place, index) => (
            <Tap key={keys[index]} onPress={() => choose(place)} reach={0} style={styles.result}>
              <Picture name="icon_pin_badget.svg" size={20} />
              <Text style={[bodyTextStyle14(kitNavyText), styles.text]}>{place.description}</Text>
            </Tap>
          ))}
        </View>
      )}
    </Screen>
  )
})

/**
 * A result has a minimum height instead of a fixed one, so a long description can wrap and make
 * its row grow.
 */
const styles = StyleSheet.create({
  page: {rowGap: 12},
  advice: {marginHorizontal: 16},
  results: {paddingHorizontal: 16, paddingVertical: 4, borderRadius: 16, backgroundColor: kitSurfaceBlue},
  result: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 52, paddingVertical: 8},
  text: {flex: 1},
})
