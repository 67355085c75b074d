import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {OrvelInfoBanner} from '../../../design/OrvelInfoBanner'
import {OrvelLoader} from '../../../design/OrvelLoader'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {buildTextStyle} from '../../../design/text'
import {openGenericScanner} from '../../scanner'
import type {AnyStation} from '../data'
import {ChargerCard} from './ChargerCard'
import {ElectroDetailController} from './ElectroDetailController'

export const ElectroDetailView = observer(function ElectroDetailView({station}: {station: AnyStation}) {
  const [controller] = useState(() => new ElectroDetailController(station))
  const [open, setOpen] = useState<string | undefined>('1')
  useEffect(() => void controller.stationDetail(), [controller])
  const {state, isClosed, showRetry} = controller
  if (state.kind === 'loading') return <OrvelLoader size={40} />
  if (state.kind === 'failed') return <LoadFailure onRetry={showRetry ? controller.retry : undefined} />
  return (
    <View style={styles.chargers}>
      {isClosed && (
        <OrvelInfoBanner
          iconName="info_circle.svg"
          text="Cargadores no disponibles en este momento, verifica los horarios de atención."
        />
      )}
      {state.chargers.map((charger, position) => {
        const index = String(position + 1)
        return (
          <ChargerCard
            key={charger.chargerId}
            index={index}
            charger={charger}
            isOpen={open === index}
            layer={state.chargers.length - position}
            onToggle={() => setOpen(open === index ? undefined : index)}
          />
        )
      })}
      <OrvelButton
        wide
        label="Escanear cargador"
        style={OrvelButtonStyle.outlined}
        onPressed={() => openGenericScanner({title: 'Escanear cargador'})}
      />
    </View>
  )
})

function LoadFailure({onRetry}: {onRetry?: () => unknown}) {
  return (
    <View style={styles.failure}>
      <Picture name="alert_circle.svg" width={40} height={40} />
      <Text style={[buildTextStyle({color: kitNavyText, weight: 500}), styles.centred]}>
        No es posible cargar la información
      </Text>
      <Text style={[buildTextStyle({color: kitGreyText, size: 14}), styles.centred]}>
        Por favor inténtalo nuevamente.
      </Text>
      {onRetry && (
        <View style={styles.retry}>
          <OrvelButton wide label="Reintentar" style={OrvelButtonStyle.outlined} onPressed={onRetry} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  chargers: {rowGap: 16},
  failure: {alignItems: 'center', rowGap: 4},
  centred: {textAlign: 'center'},
  retry: {alignSelf: 'stretch', marginTop: 20},
})
