import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Outdated} from '@/design/loading/Outdated'
import {useFresh} from '@/design/loading/useLoadable'
import {openOver} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {Retry} from '@/design/notices/Retry'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {OrvelLoader} from '@/design/OrvelLoader'
import {openGenericScanner} from '@/features/scanner'
import type {AnyStation} from '../data'
import {ChargerCard} from './ChargerCard'
import {ElectroDetailController} from './ElectroDetailController'

type Props = {station: AnyStation; /** Whether a connector is a fast one, too. */ tellsSpeed?: boolean}

export const ElectroDetailView = observer(function ElectroDetailView({station, tellsSpeed = false}: Props) {
  const [controller] = useState(() => new ElectroDetailController(station))
  const [open, setOpen] = useState<string | undefined>('1')
  const {chargers, isClosed, isFinal, retry} = controller
  useFresh(chargers.load)
  const {value: known} = chargers
  if (!known) {
    if (chargers.hasFailed && !chargers.isLoading) return <Retry onPress={isFinal ? null : retry} />
    return <OrvelLoader size={40} />
  }
  return (
    <View style={styles.chargers}>
      <Outdated of={chargers} />
      {isClosed && (
        <OrvelInfoBanner
          iconName="info_circle.svg"
          text="Cargadores no disponibles en este momento, verifica los horarios de atención."
        />
      )}
      {known.map((charger, position) => {
        const index = String(position + 1)
        return (
          <ChargerCard
            key={charger.chargerId}
            index={index}
            charger={charger}
            tellsSpeed={tellsSpeed}
            isOpen={open === index}
            layer={known.length - position}
            isLast={position === known.length - 1}
            onToggle={() => setOpen(open === index ? undefined : index)}
          />
        )
      })}
      <OrvelButton
        wide
        label="Escanear cargador"
        style={OrvelButtonStyle.outlined}
        // Leaving the charger's page returns to the station.
        onPressed={() => openOver(() => openGenericScanner({title: 'Escanear cargador'}))}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  chargers: {rowGap: 16},
})
