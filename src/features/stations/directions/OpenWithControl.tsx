import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {launchURL} from '@/platform/launchURL'
import {position, type Place} from '@/platform/position'
import {findDirectionsApps, type DirectionsApp} from './directionsApps'
import {usePositionForLinks} from './usePositionForLinks'

type OpenWithControlProps = {
  latitude: number
  longitude: number
  /** The station's address: street and commune. */
  destination: string
  /** Start of the route; by default the user's location. */
  from?: Place
  padded?: boolean
  /** Leaves out taxi apps. */
  isDriving?: boolean
}

/** Buttons for the installed apps that can show the way to a station. */
export function OpenWithControl({
  latitude,
  longitude,
  destination,
  from,
  padded = false,
  isDriving = false,
}: OpenWithControlProps) {
  const [apps, setApps] = useState<DirectionsApp[]>()
  usePositionForLinks()
  useEffect(() => {
    void findDirectionsApps().then(found => setApps(found.filter(({isRide}) => !isDriving || !isRide)))
  }, [isDriving])
  if (!apps) return <OrvelLoader size={44} />
  if (!apps.length) return null
  const open = ({link}: DirectionsApp) =>
    launchURL(link({from: from ?? position.present, to: {latitude, longitude}, destination}))
  return (
    <View style={padded && styles.padded}>
      <Text style={bodyTextStyle14(kitGreyText)}>Abrir con</Text>
      <View style={styles.apps}>
        {apps.map(app => (
          <Tap key={app.name} onPress={() => open(app)} label={app.name} style={styles.app}>
            <Picture name={app.icon} width={44} height={44} />
          </Tap>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  padded: {paddingLeft: 10},
  apps: {flexDirection: 'row', columnGap: 10, marginTop: 13},
  app: {borderRadius: 10, overflow: 'hidden'},
})
