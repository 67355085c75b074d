import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {FieldClearButton} from '@/design/fields/FieldClearButton'
import {NoResults} from '@/design/fields/NoResults'
import {TextSearch} from '@/design/fields/TextSearch'
import {kitBannerBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {suggestPlaces} from '@/platform/mapPlaces'
import {findOccupations} from './occupations'

export const otherOccupation = 'Otra ocupación'

type SearchKind = {
  title: string
  label: string
  /** Characters before the search starts. */
  letters: number
  /** Shown until enough has been typed. */
  advice: string
  /** Milliseconds without typing before the search starts. */
  pauseMs: number
  find: (text: string) => Promise<string[]>
  /** An option for users who don't find theirs. */
  otherwise?: string
}

const addresses: SearchKind = {
  title: 'Datos personales',
  label: 'Dirección particular',
  letters: 6,
  advice: 'Escribe la calle y el número, y elige tu dirección de la lista.',
  pauseMs: 400,
  // Two streets of one town may have the same name.
  find: async text => [
    ...new Set((await suggestPlaces(text, {country: 'cl'})).flatMap(({description}) => description ?? [])),
  ],
}

const jobs: SearchKind = {
  title: 'Ocupación',
  label: 'Profesión, oficio o actividad',
  letters: 4,
  advice: 'Escribe al menos 4 letras y elige la tuya de la lista.',
  pauseMs: 100,
  find: async text => findOccupations(text),
  otherwise: otherOccupation,
}

/** Lets the user search for an address. Returns `undefined` when they leave. */
export const chooseAddress = (title = addresses.title) => search({...addresses, title})

/** Lets the user search for their occupation. Returns `otherOccupation` for one that is not in the list. */
export const chooseOccupation = () => search(jobs)

const search = (kind: SearchKind) =>
  ask<string>(answer => <SearchPage kind={kind} onAnswer={answer} />, 'page').answered

type SearchPageProps = {kind: SearchKind; onAnswer: (text?: string) => void}

const SearchPage = observer(function SearchPage({kind, onAnswer}: SearchPageProps) {
  const [search] = useState(() => new TextSearch(kind.find, kind))
  const {text, found, type} = search
  const options = [...(found ?? [])]
  if (kind.otherwise && text.trim().length > 1) options.push(kind.otherwise)
  return (
    <Screen title={kind.title}>
      <TextField
        label={kind.label}
        value={text}
        onChange={type}
        capitalize="words"
        submitKey="done"
        autoFocus
        trailing={!!text && <FieldClearButton onTap={() => type('')} />}
      />
      {text.length < kind.letters && <Text style={[bodyTextStyle14(kitGreyText), styles.advice]}>{kind.advice}</Text>}
      <NoResults of={search} />
      <View style={styles.options}>
        {options.map(option => (
          <Tap key={option} onPress={() => onAnswer(option)} reach={0} style={styles.option}>
            <Text style={mediumTextStyle(kitNavyText)}>{option}</Text>
          </Tap>
        ))}
      </View>
    </Screen>
  )
})

const styles = StyleSheet.create({
  advice: {marginTop: 12, marginHorizontal: 16},
  options: {marginTop: 12, rowGap: 10},
  option: {minHeight: 48, justifyContent: 'center', padding: 14, borderRadius: 14, backgroundColor: kitBannerBlue},
})
