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
  /** Nobody is asked for less. */
  letters: number
  /** Stands there until so much has been typed. */
  advice: string
  /** Nor before somebody who types has paused this long. */
  pauseMs: number
  find: (text: string) => Promise<string[]>
  /** What can be chosen where nothing fits. */
  otherwise?: string
}

const addresses: SearchKind = {
  title: 'Datos personales',
  label: 'Dirección particular',
  letters: 6,
  advice: 'Escribe la calle y el número, y elige tu dirección de la lista.',
  pauseMs: 400,
  find: async text => (await suggestPlaces(text, {country: 'cl'})).flatMap(({description}) => description ?? []),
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

/** The address that the person has looked up; nothing when they have left. */
export const chooseAddress = (title = addresses.title) => search({...addresses, title})

/** What the person does for a living, or `otherOccupation`. */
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
