/*
 * Presents the carbon programme to users who haven't joined and offers the ways on from there: an
 * explanation, a simulation, the frequent questions and activation. Activation goes through the
 * confirmation sheet, so the button alone changes nothing. The sheet, the simulator and the
 * questions button are told 'landing' as their origin, while the explanation and the way back log
 * events of their own.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeService, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, mediumTextStyle, titleTextStyle16} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {openActivationSheet} from './CarbonActivationSheet'
import {CarbonFaqButton} from './CarbonFaqButton'
import {CarbonProjectsCarousel} from './projects/CarbonProjectsCarousel'
import {openSimulator} from './simulator/openSimulator'

/**
 * Being an observer, the page passes new projects to the carousel as soon as the user's
 * configuration changes.
 */
export const CarbonLandingPage = observer(function CarbonLandingPage() {
  // The back control leaves the service through closeService instead of the screen's default, and
  // needs its own handler to log that as well.
  const goHome = () => {
    closeService()
    AmplitudService.logEvent('atrasLandingCompHuella')
  }
  // This tile logs its own event because the page it opens takes no origin, unlike the simulator
  // and the activation sheet.
  const explain = () => {
    openRoute('/huella-de-carbono/como-funciona')
    AmplitudService.logEvent('comoFuncionaCompHuella')
  }
  return (
    <Screen
      title="Huella de carbono"
      onBack={goHome}
      action={<CarbonFaqButton origin="landing" />}
      bottom={<OrvelButton label="Activar programa" wide onPressed={() => openActivationSheet('landing')} />}
      contentStyle={styles.page}
    >
      <Picture name="lib/assets/anim/animacion_onboarding.json" width="100%" />
      <Heading size={20}>¡Disminuye tu impacto ambiental!</Heading>
      <Text style={bodyTextStyle16(kitGreyText)}>
        Al activar el programa Huella de Carbono podrás contribuir a proyectos sustentables y hacer que tus cargas de
        combustible sean <Text style={titleTextStyle16(kitNavyText)}>carbono neutral.</Text>
      </Text>
      <View style={styles.tiles}>
        <Tile icon="icon_tooltip_card_footprint.svg" title="¿Cómo funciona?" onPress={explain} />
        <Tile icon="icon_usd_card_footprint.svg" title="Simula tu aporte" onPress={() => openSimulator('landing')} />
      </View>
      <Heading size={18}>Proyectos sustentables</Heading>
      <CarbonProjectsCarousel projects={userDataState.current.configuracion.proyectoHuellaCarbono} />
    </Screen>
  )
})

/**
 * Has no width of its own: `flex: 1` makes the tiles share the row equally, so it has to stand in
 * a row container such as `tiles`. A further tile would narrow the others.
 */
function Tile({icon, title, onPress}: {icon: string; title: string; onPress: () => unknown}) {
  return (
    <Tap onPress={onPress} style={styles.tile}>
      <Picture name={icon} size={28} />
      <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  page: {rowGap: 16},
  tiles: {flexDirection: 'row', columnGap: 12, marginBottom: 8},
  tile: {
    flex: 1,
    rowGap: 12,
    padding: 16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: kitCardBorder,
    backgroundColor: kitWhite,
  },
})
