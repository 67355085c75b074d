import type {Ref} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '../../../design/navigation'
import {kitBlue, kitGreyText, withOpacity} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {mediumTextStyle} from '../../../design/text'
import {firebaseGenericTag} from '../../../platform/analytics'
import {storeModule} from '../StoreModule'

type SearchBarButtonProps = {background?: string; onPress?: () => unknown; ref?: Ref<View>}

/** Looks like the field that it leads to. */
export function SearchBarButton({background = withOpacity(kitBlue, 0.03), onPress, ref}: SearchBarButtonProps) {
  const open = () => {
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
      <Tap onPress={open} reach={0} style={[styles.bar, {backgroundColor: background}]}>
        <Picture name="search.svg" width={20} height={20} color={kitGreyText} />
        <Text style={mediumTextStyle(kitGreyText)}>¿Qué quieres hoy?</Text>
      </Tap>
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {height: 48, flexDirection: 'row', alignItems: 'center', columnGap: 10, paddingHorizontal: 16, borderRadius: 24},
})
