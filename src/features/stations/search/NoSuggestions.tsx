/*
 * Wraps `NoResults` for a place search and supplies the text for a query without matches.
 */
import {observer} from 'mobx-react-lite'
import {Text} from 'react-native'
import {NoResults} from '@/design/fields/NoResults'
import type {TextSearch} from '@/design/fields/TextSearch'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'

/** Tells why there are no suggestions. */
export const NoSuggestions = observer(function NoSuggestions({of: search}: {of: TextSearch<readonly unknown[]>}) {
  // The text needs more than three characters: `abc` passes `false` as `nothing`, `abcd` the
  // sentence.
  const {query} = search
  return (
    <NoResults
      of={search}
      nothing={
        query.length > 3 && (
          <Text role="status" style={bodyTextStyle14(kitGreyText)}>
            {`No hay resultados de ciudad o comuna para “${query}”`}
          </Text>
        )
      }
    />
  )
})
