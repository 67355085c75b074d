import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Retry} from '../../../design/notices/Retry'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {OrvelInfoBanner} from '../../../design/notices/OrvelInfoBanner'
import {OrvelLoader} from '../../../design/OrvelLoader'
import {openGenericScanner} from '../../scanner'
import type {AnyStation} from '../data'
import {ChargerCard} from './ChargerCard'
import {ElectroDetailController} from './ElectroDetailController'

type Props = {station: AnyStation; /** Whether a connector is a fast one, too. */ tellsSpeed?: boolean}

export const ElectroDetailView = observer(function ElectroDetailView({station, tellsSpeed = false}: Props) {
  const [controller] = useState(() => new ElectroDetailController(station))
  const [open, setOpen] = useState<string | undefined>('1')
  useEffect(() => void controller.stationDetail(), [controller])
  const {state, isClosed, showRetry} = controller
  if (state.kind === 'loading') return <OrvelLoader size={40} />
  if (state.kind === 'failed') return <Retry onPress={showRetry ? controller.retry : undefined} />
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
            tellsSpeed={tellsSpeed}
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

const styles = StyleSheet.create({
  chargers: {rowGap: 16},
})
