import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {returnToRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitBannerBlue, kitGreyText, kitNavyText} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12} from '../../../design/text'
import {TextField} from '../../../design/TextField'
import {OrvelToastController} from '../../../design/toast'
import {useBusyGuard} from '../../../design/useBusyGuard'
import {showWaiting} from '../../../design/waiting'
import {AmplitudService} from '../../../platform/analytics'
import {changeLocationAlias} from '../homeEnergyApi'
import {homeEnergy} from '../HomeEnergyStore'

const shortest = 4
const longest = 25

export const LocationAliasPage = observer(function LocationAliasPage() {
  const {alias, typeAlias, currentLocation} = homeEnergy()
  const save = useBusyGuard(saveAlias)
  const submit = alias.length >= shortest ? save : null
  return (
    <Screen
      title="Agregar alias"
      hasBack={false}
      bottom={<OrvelButton label="Aceptar" wide onPressed={submit} />}
      contentStyle={styles.page}
    >
      <Text numberOfLines={4} style={[bodyTextStyle14(kitNavyText), styles.address]}>
        {currentLocation?.address}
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

/** The home has been added in any case; without a new name it keeps the one that the service has for it. */
async function saveAlias() {
  const store = homeEnergy()
  const stopWaiting = showWaiting()
  const answer = await changeLocationAlias(store.alias, store.currentLocation?.id ?? '')
  if (answer) void AmplitudService.logEvent('respuestaIngresoAliasHelvo', {Respuesta: answer})
  await store.loadLocations()
  stopWaiting()
  returnToRoute('/energia-solar')
  // It may have been the answer alone that was lost.
  const isNamed = answer || store.currentLocation?.displayName === store.alias
  if (!isNamed) OrvelToastController.show('Ubicación agregada, pero no pudimos guardar su alias', 'error', 3)
  else OrvelToastController.show('Ubicación agregada de forma exitosa', 'success', 3)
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
