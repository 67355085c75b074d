/*
 * Filters a list while the user types, and shows a notice in place of the list when nothing
 * matches. The component is generic: the caller says how an entry is named and how it is drawn.
 */
import {useState, type ReactNode} from 'react'
import {ScrollView, StyleSheet} from 'react-native'
import {NothingFound, SearchField} from '@/design/fields/SearchField'
import {useTopAfter} from '@/design/lists/useTopAfter'
import {Screen} from '@/design/Screen'
import {findByName} from '@/values/findByName'

type SearchPageProps<Item> = {
  title: string
  hint: string
  items: Item[]
  nameOf: (item: Item) => string
  /**
   * The result is put straight into the list, so the element needs its own `key`.
   */
  row: (item: Item) => ReactNode
}

/** A page that finds an entry of a long list by a part of its name. */
export function SearchPage<Item>({title, hint, items, nameOf, row}: SearchPageProps<Item>) {
  const [query, setQuery] = useState('')
  const results = useTopAfter(query)
  // Computed on each render instead of being stored, so it cannot lag behind `query` or `items`.
  const found = findByName(query, items, nameOf)
  return (
    <Screen title={title} hasCross scrolls={false} contentStyle={styles.page}>
      <SearchField hint={hint} value={query} onChange={setQuery} />
      {found.length ? (
        <ScrollView ref={results} keyboardShouldPersistTaps="handled">
          {found.map(row)}
        </ScrollView>
      ) : (
        <NothingFound query={query.trim()} />
      )}
    </Screen>
  )
}

const styles = StyleSheet.create({page: {rowGap: 16, paddingTop: 8}})
