/*
 * Lets the user name a home and saves the name with the service. The text being typed lives in the
 * `homeEnergy()` store, not in the page: `typeAlias` writes it, the observer draws it again, and
 * `saveAlias` reads it from there. The route's parameters say which home is meant and whether it
 * was registered just now, which changes only the messages. The page closes after a successful
 * save and not after a failed one.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import type {Routes} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {pageInFront} from '@/design/pageHandle'
import {kitBannerBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12} from '@/design/text'
import {TextField} from '@/design/TextField'
import {OrvelToastController} from '@/design/toast'
import {useBusyGuard} from '@/design/useBusyGuard'
import {tellUnmade} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {nameHome} from '../homeChanges'
import {homeEnergy} from '../HomeEnergyStore'

const shortest = 4
const longest = 25

type Params = Routes['/energia-solar/alias']

export const LocationAliasPage = observer(function LocationAliasPage({route: {params}}: {route: {params: Params}}) {
  const {alias, typeAlias} = homeEnergy()
  const save = useBusyGuard(() => saveAlias(params))
  // Below four characters the button gets `null` instead of a handler: "Sol" cannot be submitted,
  // "Casa" can.
  const submit = alias.length >= shortest ? save : null
  return (
    <Screen
      title="Agregar alias"
      bottom={<OrvelButton label="Aceptar" wide onPressed={submit} />}
      contentStyle={styles.page}
    >
      <Text numberOfLines={4} style={[bodyTextStyle14(kitNavyText), styles.address]}>
        {params.address}
      </Text>
      <Text style={bodyTextStyle16(kitNavyText)}>{'Ingresa un alias para esta ubicación '}</Text>
      <View>
        <TextField
          label="Alias"
          value={alias}
          onChange={typeAlias}
          maxLength={longest}
          capitalize="words"
          submitKey="done"
        />
        <Text style={[captionTextStyle12(kitGreyText), styles.count]}>{`${alias.length}/${longest}`}</Text>
      </View>
    </Screen>
  )
})

async function saveAlias({id, isNew}: Params) {
  // Taken before the request, since another page may be in front by the time the answer arrives.
  const page = pageInFront()
  const answer = await nameHome(id, homeEnergy().alias)
  if (answer.kind !== 'answer') {
    // A new home is already registered at this point, so its message says that only the alias
    // failed. Returning here skips the success toast.
    return tellUnmade(answer, {
      message: `${isNew ? 'Ubicación agregada, pero no' : 'No'} pudimos guardar el alias`,
      whether: 'el alias se guardó',
      next: 'Puedes intentarlo otra vez.',
    })
  }
  // The text is empty when the change was proved by loading the list of homes again, as there is
  // then no response to log.
  if (answer.data) AmplitudService.logEvent('respuestaIngresoAliasHelvo', {Respuesta: answer.data})
  page.close()
  OrvelToastController.show(isNew ? 'Ubicación agregada de forma exitosa' : 'El alias quedó guardado', 'success', 3)
}

const styles = StyleSheet.create({
  page: {rowGap: 20},
  address: {
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 18,
    overflow: 'hidden',
    textAlign: 'center',
    backgroundColor: kitBannerBlue,
  },
  count: {marginTop: 4, marginRight: 16, textAlign: 'right'},
})
