import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {NetworkImage} from '@/design/NetworkImage'
import {Picture} from '@/design/Picture'
import {useScreenSize} from '@/design/screen'
import {moduleEndpoints} from '@/network/moduleEndpoints'
import {homeEnergy} from '../HomeEnergyStore'
import {EnergyStatus, LastUpdate} from './EnergyStatus'
import {PowerLabels} from './PowerLabels'

/**
 * Picture of the home with the power of its devices. Positions are for a screen 375 points wide, and are scaled to the
 * real one.
 */
export const EnergyPicture = observer(function EnergyPicture() {
  const {day, flowAnimation, failure} = homeEnergy()
  const scale = useScreenSize().width / 375
  const place = {top: 57 * scale, height: 261 * scale}
  const hasBattery = day && day.flows.battery !== null
  return (
    <View style={{height: 376 * scale}}>
      <View style={[styles.layer, place]}>
        <Picture name="lib/assets/png/house_off.png" width="100%" height="100%" />
        {!!flowAnimation && <RemoteLayer file="casa_encendida.jpg" />}
        {!!flowAnimation && (
          <View style={StyleSheet.absoluteFill}>
            <Picture name={flowAnimation} width="100%" height="100%" />
          </View>
        )}
      </View>
      {failure ? (
        <View style={styles.age}>
          <LastUpdate />
        </View>
      ) : (
        <PowerLabels scale={scale} />
      )}
      {!!day && (
        <View style={[styles.layer, place]}>
          <RemoteLayer file={hasBattery ? 'bateria.png' : 'inversor.png'} />
        </View>
      )}
      <View style={styles.status}>
        <EnergyStatus />
      </View>
    </View>
  )
})

const RemoteLayer = ({file}: {file: string}) => (
  <NetworkImage
    url={moduleEndpoints().homeEnergy.resourcesUrl + file}
    fit="contain"
    // The default is opaque and would cover the layers below.
    failure={<View />}
    style={StyleSheet.absoluteFill}
  />
)

const styles = StyleSheet.create({
  layer: {position: 'absolute', left: 0, right: 0, pointerEvents: 'none'},
  /** Takes the place of the power labels after a failure. */
  age: {alignItems: 'center', paddingTop: 12},
  status: {position: 'absolute', left: 16, right: 16, bottom: 0, alignItems: 'center'},
})
