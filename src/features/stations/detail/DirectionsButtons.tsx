import {StyleSheet, View} from 'react-native'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {canOpenLink} from '@/platform/pages/installedApps'
import {launchURL} from '@/platform/launchURL'
import {position} from '@/platform/position'
import type {AnyStation} from '../data'
import {showMapUnavailableAlert} from '../mapAlert'
import {directionsApps, type DirectionsApp} from '../directions/directionsApps'
import {usePositionForLinks} from '../directions/usePositionForLinks'

const offered = ['Google Maps', 'Waze']

export function DirectionsButtons({station}: {station: AnyStation}) {
  usePositionForLinks()
  const open = async ({name, start, link}: DirectionsApp) => {
    if (await canOpenLink(start)) {
      const {address = '', latitude, longitude} = station
      return launchURL(link({from: position.present, to: {latitude, longitude}, destination: address}))
    }
    await showMapUnavailableAlert('Upps! Lo sentimos', `No se pudo iniciar ${name}`)
  }
  return (
    <View style={styles.row}>
      {offered
        .map(name => directionsApps.find(app => app.name === name)!)
        .map(app => (
          <Tap key={app.name} onPress={() => open(app)} label={app.name} style={styles.app}>
            <Picture name={app.icon} width={40} height={40} />
          </Tap>
        ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', columnGap: 8, marginTop: 8},
  app: {borderRadius: 10, overflow: 'hidden'},
})
