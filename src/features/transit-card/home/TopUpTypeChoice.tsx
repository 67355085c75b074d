import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Badge} from '@/design/notices/Badge'
import {openRoute} from '@/design/navigation'
import {kitStepBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tile} from '@/design/Tile'
import {logZezView, tagZez} from '../zezEvents'
import {ZezScreen} from '../ZezScreen'

const types = [
  {
    isAutomatic: true,
    icon: 'clock.svg',
    title: 'Carga zez! automática nocturna',
    badge: 'Sin tótem',
    text: 'Durante la noche cargaremos tu zez! con el saldo que tú quieras.',
  },
  {
    isAutomatic: false,
    icon: 'zez-card-outlined.svg',
    title: 'Carga zez!',
    badge: '',
    text: 'Ingresa el número de tu zez!, elige el monto a cargar y paga con app Orvel. Recuerda activar tu carga en un tótem infobip.',
  },
]

function choose(isAutomatic: boolean) {
  tagZez(isAutomatic ? 'OnBoarding_Carga_ALT' : 'OnBoarding_Carga_Spot')
  logZezView(isAutomatic ? 'newAutomaticCard' : 'newCard')
  openRoute('/zez/agregar-tarjeta', {isAutomatic})
}

/** Asks how to top up a new card. */
export function TopUpTypeChoice({onClose}: {onClose: () => unknown}) {
  const close = () => {
    tagZez('Onboarding_Volver')
    return onClose()
  }
  return (
    <ZezScreen title="Carga tu zez!" hasCross onBack={onClose} onControl={close} contentStyle={styles.page}>
      <View style={styles.picture}>
        <Picture name="add_zez_vector.png" width={200} height={160} />
      </View>
      <Heading size={24} style={styles.title}>
        ¡Elige cómo cargar tu zez!
      </Heading>
      {types.map(({isAutomatic, icon, title, badge, text}) => (
        <Tile
          key={title}
          picture={icon}
          title={title}
          badge={!!badge && <Badge text={badge} color={kitStepBlue} />}
          text={text}
          onPress={() => choose(isAutomatic)}
        />
      ))}
    </ZezScreen>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 16},
  picture: {alignItems: 'center'},
  title: {textAlign: 'center', marginBottom: 8},
})
