/*
 * Tells users without a benefits programme that they can choose one, and gives them two ways on.
 * The card leads to the programme types through `openProgrammeTypes`, while the back control and
 * the "Salir" button both call `leaveService`. Nothing here reads or changes the user's programme.
 */
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {FirebaseTagEvents} from '@/platform/analytics'
import {leaveService} from '@/session/home'
import {brioImage, PaddedLoadingSpinner} from './brioImages'
import {openProgrammeTypes} from './openProgrammeTypes'
import {ProgrammeCard} from './ProgrammeCard'

/** Shown after the user has left their programme without choosing another one. */
export function NoProgrammeScreen() {
  // The empty dependency list logs the view once per mount, not on each render.
  useEffect(
    () => FirebaseTagEvents.logScreenView(301, '/brio_programaBeneficios', 'Brio - Programa de Beneficios', 'brio'),
    [],
  )
  // The screen's own margin is 0 so that the picture can reach both edges. The texts and the
  // bottom button therefore bring their own side padding of 24.
  return (
    <Screen
      title="Programa de beneficios"
      onBack={leaveService}
      margin={0}
      bottom={
        <View style={styles.side}>
          <OrvelButton label="Salir" wide style={OrvelButtonStyle.text} onPressed={leaveService} />
        </View>
      }
    >
      <NetworkImage
        url={brioImage('apporvel_brio_without_fidelity.png')}
        placeholder="lib/assets/img_fullscreen_placeholder.png"
        loading={<PaddedLoadingSpinner />}
        style={styles.image}
      />
      <View style={styles.texts}>
        <Heading size={32}>¡Cambia tu programa de beneficios!</Heading>
        <Text style={bodyTextStyle16(kitGreyText)}>
          Actualmente, tu cuenta no está asociada a ningún programa, elige el que más te guste
        </Text>
        <View style={styles.card}>
          <ProgrammeCard
            icon="icon_fidelity_without_benefits.svg"
            name="Sin Beneficios"
            about="Elige un programa"
            onChange={openProgrammeTypes}
          />
        </View>
      </View>
    </Screen>
  )
}

/**
 * The ratio reserves the picture's space before it has loaded: a width of 360 gives a height of
 * 192.
 */
const styles = StyleSheet.create({
  image: {width: '100%', aspectRatio: 375 / 200},
  texts: {paddingHorizontal: 24, paddingTop: 24, rowGap: 8},
  card: {marginTop: 24},
  side: {paddingHorizontal: 24},
})
