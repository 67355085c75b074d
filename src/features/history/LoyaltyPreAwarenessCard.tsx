/*
 * Shows a card with a picture, an invitation and a button that reports the press and leads to the
 * page for joining, while the decision to show it at all is taken by the page of the history.
 */
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavy, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle14, titleTextStyle16} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {loyaltyName} from './events'

/** Invites users whose programme has no points to join Brio. */
export function LoyaltyPreAwarenessCard() {
  // The programme's name is read at the press and not when the card is drawn, so both events carry
  // the value of that moment.
  const join = () => {
    firebaseGenericTag('historial_boton_quiero_ser_brio_orvel', {tipo_fidelidad: loyaltyName()})
    openRoute('/brio')
    // Sent right after the route was asked for, without waiting for a result from `openRoute`.
    firebaseGenericTag('visualización_pre_awareness', {tipo_fidelidad: loyaltyName()})
  }
  return (
    <View style={styles.card}>
      <View style={styles.invitation}>
        <Picture name="icon_cupones_brio.svg" width={64} height={64} />
        <View style={styles.texts}>
          <Text style={titleTextStyle16(kitNavy)}>{'Aún no eres parte de\nBrio Orvel'}</Text>
          <Text style={bodyTextStyle14(kitGreyText)}>
            {'Podrías canjear un café o\nun descuento en tu\nrecarga de combustible.\nÚnete ahora.'}
          </Text>
        </View>
      </View>
      <OrvelButton label="¡Quiero ser Brio Orvel!" height={48} width={Infinity} onPressed={join} />
    </View>
  )
}

const styles = StyleSheet.create({
  card: {padding: 20, rowGap: 20, borderRadius: 18, backgroundColor: kitWhite},
  invitation: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  texts: {flex: 1, rowGap: 8},
})
