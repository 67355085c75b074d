/*
 * Turns the state of a `TextSearch` into a loader, an error with a retry link, a message that
 * nothing matches, or nothing at all. As an observer, it renders again when the search changes.
 */
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '../controls/InlineLink'
import {OrvelLoader} from '../OrvelLoader'
import {kitGreyText} from '../palette'
import {bodyTextStyle14} from '../text'
import {NothingFound} from './SearchField'
import type {TextSearch} from './TextSearch'

type NoResultsProps = {
  of: TextSearch<readonly unknown[]>
  /** Replaces the usual text when nothing matches. */
  nothing?: ReactNode
}

/** Shows why a search has no results: still loading, failed, or nothing matches. */
export const NoResults = observer(function NoResults({of, nothing}: NoResultsProps) {
  // `submit` can be taken off its object because `TextSearch` binds its methods.
  const {found, query, hasFailed, isWaiting, submit} = of
  // Earlier results stay without a loader while a new search runs.
  if (isWaiting && !found?.length) {
    return (
      <View style={styles.words}>
        <OrvelLoader size={40} />
      </View>
    )
  }
  // `found` is `undefined` before the first response and for a text that is too short. Only an
  // empty list means that nothing matched.
  if (!hasFailed && found?.length !== 0) return null
  return (
    <View style={styles.words}>
      {hasFailed ? (
        <Text role="status" style={bodyTextStyle14(kitGreyText)}>
          No es posible buscar en este momento. Revisa tu conexión. <InlineLink text="Reintentar" onPress={submit} />
        </Text>
      ) : (
        (nothing ?? <NothingFound query={query} />)
      )}
    </View>
  )
})

const styles = StyleSheet.create({words: {marginTop: 12, marginHorizontal: 16}})
