/*
 * Tells the user that a service is not available yet and offers a way back. The page loads
 * nothing: its only input is the `service` parameter of the route, and its button closes the
 * route.
 */
import {StyleSheet, Text} from 'react-native'
import {closeRoute} from '../../design/navigation'
import {OrvelButton} from '../../design/OrvelButton'
import {kitGreyText, kitNavyText} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Screen} from '../../design/Screen'
import {buildTextStyle} from '../../design/text'

/** Where a service will be that is still being built. */
export function ComingSoonScreen({route}: {route: {params: {service: string}}}) {
  // Shown unchanged as the title and as the first word of the last sentence, so callers must pass
  // a name meant for users, not an identifier.
  const {service} = route.params
  return (
    <Screen
      title={service}
      contentStyle={styles.page}
      bottom={<OrvelButton label="Volver" wide onPressed={closeRoute} />}
    >
      <Picture name="service_coming_soon.svg" width={200} height={160} />
      <Text role="heading" style={[buildTextStyle({color: kitNavyText, size: 20, weight: 700}), styles.title]}>
        Estamos preparando este servicio
      </Text>
      <Text style={[buildTextStyle({color: kitGreyText}), styles.text]}>
        {service} todavía no está disponible. Cuando lo esté, lo encontrarás aquí mismo.
      </Text>
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center'},
  title: {marginTop: 24, textAlign: 'center'},
  text: {marginTop: 8, textAlign: 'center'},
})
