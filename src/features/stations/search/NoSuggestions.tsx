import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {OrvelLoader} from '../../../design/OrvelLoader'
import {kitGreyText} from '../../../design/palette'
import {bodyTextStyle14} from '../../../design/text'
import type {PlaceSearch} from './PlaceSearch'

/** Why there is no place to choose from. */
export const NoSuggestions = observer(function NoSuggestions({search}: {search: PlaceSearch}) {
  const {text, suggestions, hasFailed, isWaiting} = search
  if (isWaiting && !suggestions?.length) return <OrvelLoader size={40} />
  if (!hasFailed && !(suggestions?.length === 0 && text.length > 3)) return null
  return (
    <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
      {hasFailed
        ? 'No es posible buscar en este momento. Revisa tu conexión.'
        : `No hay resultados de ciudad o comuna para “${text}”`}
    </Text>
  )
})

const styles = StyleSheet.create({text: {marginTop: 24}})
