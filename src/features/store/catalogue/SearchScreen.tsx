/*
 * Matches the typed text against the names of the products that are sold now, and shows the hits
 * under their categories. The query passes through a deferred copy, is trimmed and folded like the
 * names, and then filters each category. The screen shows one of three things below the field: a
 * hint while the query is blank, a notice when nothing matches, or the list.
 */
import {useDeferredValue, useEffect, useMemo, useRef, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SearchField} from '@/design/fields/SearchField'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {bodyTextStyle16, titleTextStyle20} from '@/design/text'
import {folded} from '@/values/foldDiacritics'
import {StoreScreen} from '../controls/StoreScreen'
import {useStore} from '../useStore'
import {CategoryList, type CategoryListHandle} from './CategoryList'
import {useCategories} from './useCategories'

/** Finds products by name, ignoring accents. */
export function SearchScreen() {
  const {store} = useStore()
  const categories = useCategories()
  const [query, setQuery] = useState('')
  // Folded once per change of the categories, not on each keystroke. A product in two categories
  // has one entry, because the key is its code.
  const names = useMemo(
    () =>
      new Map(
        categories.flatMap(({products}) => products.map(({codigoInterno, nombre}) => [codigoInterno, folded(nombre)])),
      ),
    [categories],
  )
  // Deferred, so that rendering the results does not slow down typing.
  const wanted = folded(useDeferredValue(query).trim())
  const found = useMemo(
    () =>
      categories.flatMap(category => {
        // A blank query matches every name, since any string includes ''. The result is then the
        // whole catalogue, which is why the list below also checks `wanted`.
        const products = category.products.filter(({codigoInterno}) => names.get(codigoInterno)?.includes(wanted))
        return products.length ? [{category, products}] : []
      }),
    [categories, names, wanted],
  )
  const list = useRef<CategoryListHandle>(null)
  // A new query starts at the top of its results. The ref is null while no list is shown, so the
  // call is optional.
  useEffect(() => list.current?.jumpTo(0), [wanted])
  return (
    <StoreScreen title={store.ubicacionNombreApp} scrolls={false} margin={0}>
      <View style={styles.field}>
        <SearchField value={query} onChange={setQuery} hint="¿Qué quieres hoy?" />
      </View>
      {!wanted && <Text style={[bodyTextStyle16(kitGreyText), styles.hint]}>Escribe qué buscas...</Text>}
      {!!wanted && !found.length && (
        <View role="status" style={styles.nothing}>
          <Text style={titleTextStyle20(kitNavyText)}>Sin resultados</Text>
          <Text style={bodyTextStyle16(kitGreyText)}>Intenta una búsqueda diferente</Text>
          <OrvelButton label="Volver al catálogo" style={OrvelButtonStyle.text} onPressed={closeRoute} />
        </View>
      )}
      {found.length > 0 && !!wanted && <CategoryList ref={list} sections={found} />}
    </StoreScreen>
  )
}

const styles = StyleSheet.create({
  field: {paddingHorizontal: 24, paddingBottom: 16},
  hint: {textAlign: 'center', marginTop: 48},
  nothing: {alignItems: 'center', rowGap: 8, marginTop: 48},
})
