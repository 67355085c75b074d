/*
 * Shows an imitation of a search field; a tap on it opens the search page and reports a screen
 * view to analytics.
 */
import type {Ref} from 'react'
import {View} from 'react-native'
import {SearchPlaceholder} from '@/design/fields/SearchField'
import {openRoute} from '@/design/navigation'
import {firebaseGenericTag} from '@/platform/analytics'
import {storeModule} from '../StoreModule'

type SearchBarButtonProps = {onPress?: () => unknown; ref?: Ref<View>}

/** Looks like a search field, and opens the search. */
export function SearchBarButton({onPress, ref}: SearchBarButtonProps) {
  const open = () => {
    // The caller's callback starts before the route opens, but it is not awaited, so slow work in
    // it does not delay the search.
    onPress?.()
    openRoute('/tindra/buscar')
    firebaseGenericTag('screen_view', {
      screen_class: '/tieTx_catalogoBuscador',
      screen_name: 'Tienda Transaccion - Catalogo Buscador',
      funnel_nombre: 'tieEcoTx',
      tienda: storeModule().visit?.catalogueId ?? '',
    })
  }
  return (
    <View ref={ref}>
      <SearchPlaceholder text="¿Qué quieres hoy?" onPress={open} />
    </View>
  )
}
