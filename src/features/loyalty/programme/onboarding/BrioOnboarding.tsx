/*
 * Presents Brio in a carousel of three pages and lets the user join after accepting the terms. The
 * acceptance is an observable kept per user: `TermsRow` toggles it, and `BrioOnboarding` reads it
 * to enable the button. Joining updates the programme, clears the acceptance, refreshes the person
 * and then calls `onJoined`, in that order.
 */
import {observable, runInAction} from 'mobx'
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {InlineLink} from '@/design/controls/InlineLink'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {CarouselController} from '@/design/lists/CarouselController'
import {CheckBox} from '@/design/controls/CheckBox'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AppConfig} from '@/network/endpoints'
import {firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {refreshPerson} from '@/session/home'
import {perUser} from '@/session/perUser'
import {formatDateAndTime} from '@/values/dates'
import {logBrioButtonClick, logBrioCheckboxClick} from '../../brioEvents'
import {brioCode} from '../../membership'
import {brioImage, PaddedLoadingSpinner} from '../brioImages'
import {updateLoyaltyProgramme} from '../programmeApi'

/**
 * The order here is the order of the carousel, and its length decides where autoplay stops.
 */
const pages = [
  {
    title: 'Brio Orvel el programa de beneficios en todo Orvel',
    text: 'Acumula puntos pagando con la app o dictando tu RUT, canjealos en el catálogo y disfruta de descuentos, cupones y más',
    image: 'apporvel_brio_onboarding_active.png',
  },
  {
    title: '¡Disfruta de descuentos, cupones y promociones!',
    text: 'Ser parte de Brio es tener descuentos, cupones de regalo y promociones',
    image: 'apporvel_brio_onboarding_discounts.png',
  },
  {
    title: 'Recibe premios por completar Misiones',
    text: 'Cumple tus desafíos y disfruta tus recompensas',
    image: 'apporvel_brio_onboarding_missions.png',
  },
]

/** Keeps the checkbox as it was when the user leaves the page and returns. */
const terms = perUser(() => observable({areAccepted: false}))

/**
 * `BrioScreen` passes no `onJoined`, since it swaps the onboarding for the home by itself when
 * `isOutsideBrio` turns false.
 */
type BrioOnboardingProps = {onClose: () => unknown; onJoined?: () => unknown}

/** Presents the Brio programme to users outside it, who can join here. */
export const BrioOnboarding = observer(function BrioOnboarding({onClose, onJoined}: BrioOnboardingProps) {
  // The initializer creates one controller for the life of the component. A new one on each render
  // would not be the one the carousel started with.
  const [carousel] = useState(() => new CarouselController())
  const {areAccepted} = terms()
  useEffect(() => FirebaseTagEvents.logScreenView(300, '/brio_onboarding', 'Brio - Onboarding', 'brio'), [])

  // Logs the programme the user has at this moment, before the caller closes the page.
  const close = () => {
    firebaseGenericTag('visualización_pre_awareness_omitir', {tipo_fidelidad: userDataState.loyaltyName})
    onClose()
  }
  const join = useBusyGuard(async () => {
    // A failed update leaves the page and the checkbox as they are, so the user can try again.
    if (!(await updateLoyaltyProgramme(brioCode))) return
    logBrioButtonClick('brio_boton_onboarding_quieroSerBrio')
    // The acceptance outlives this component, so it is cleared here; otherwise a user who leaves
    // Brio later would find the box already ticked. After an `await` the code is outside a mobx
    // action, hence `runInAction`.
    runInAction(() => (terms().areAccepted = false))
    // Awaited so that `onJoined` runs only after the refresh has ended.
    await refreshPerson()
    onJoined?.()
  })
  // The button has no handler until the terms are accepted. Autoplay stops at the last page, index
  // 2, so the carousel does not run on from there, and starts again if the user swipes back.
  return (
    <Screen
      hasBack={false}
      margin={0}
      action={<CloseControl onPress={close} />}
      bottom={
        <View style={styles.bottom}>
          <TermsRow />
          <OrvelButton label="Activar Brio Orvel" wide onPressed={areAccepted ? join : null} />
        </View>
      }
    >
      <BannerCarousel
        controller={carousel}
        itemCount={pages.length}
        itemBuilder={index => <OnboardingPage {...pages[index]!} />}
        autoPlay
        autoPlayIntervalMs={5000}
        transitionMs={300}
        onPageChanged={index => (index === pages.length - 1 ? carousel.stopAutoPlay() : carousel.startAutoPlay())}
        indicator={{padding: 16}}
        indicatorBelow
      />
    </Screen>
  )
})

/**
 * The props are the fields of an entry in `pages`, so a field added there is available here too.
 */
function OnboardingPage({title, text, image}: (typeof pages)[number]) {
  return (
    <View style={styles.page}>
      <NetworkImage
        url={brioImage(image)}
        fit="contain"
        placeholder="lib/assets/img_fullscreen_placeholder.png"
        loading={<PaddedLoadingSpinner />}
        style={styles.image}
      />
      <Heading size={24} style={styles.text}>
        {title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
    </View>
  )
}

const TermsRow = observer(function TermsRow() {
  const {areAccepted} = terms()
  const toggle = () => {
    logBrioCheckboxClick('brio_checkbox_onboarding_tyc')
    runInAction(() => (terms().areAccepted = !areAccepted))
    // `areAccepted` still holds the value from before the toggle. True means that the box has just
    // been cleared, so the acceptance event below is sent only when it gets ticked.
    if (areAccepted) return
    firebaseGenericTag('brioorvel_preawarenes_tyc', {
      fidelidad_origen: userDataState.loyaltyName,
      fidelidad_destino: 'Brio Orvel',
      fecha: formatDateAndTime(new Date()),
    })
  }
  // The sentence stands outside the checkbox so that a tap on its link opens the terms without
  // toggling the box.
  return (
    <View style={styles.terms}>
      <CheckBox checked={areAccepted} onToggle={toggle} label="He leído y acepto los Términos y condiciones" />
      <Text style={bodyTextStyle14(kitGreyText)}>
        He leído y acepto los <InlineLink text="Términos y condiciones" link={AppConfig.loyaltyTermsUrl} />
      </Text>
    </View>
  )
})

/**
 * The fixed picture height makes the titles start at the same level on each page.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', paddingHorizontal: 24, rowGap: 12},
  image: {width: '100%', height: 220},
  text: {textAlign: 'center'},
  bottom: {paddingHorizontal: 24, rowGap: 16},
  terms: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
})
