/*
 * Presents the digital card on three pages and lets the user accept its terms before asking for
 * one. The texts and pictures arrive with the route, so nothing has to be loaded here. Acceptance
 * is local state that starts unticked and enables the button. Pressing the button hands over to
 * `cardActivation().create()`, which asks for the PIN and then replaces this page with the one
 * that shows the progress.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {InlineLink} from '@/design/controls/InlineLink'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {CarouselController} from '@/design/lists/CarouselController'
import {CheckBox} from '@/design/controls/CheckBox'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {logAwareness} from '../../onboarding/onboardingEvents'
import {openDocument} from '../../terms/openDocument'
import {wallet} from '../../WalletStore'
import {logCardButton} from '../cardEvents'
import type {DigitalCardIntroduction} from '../cardRecords'
import {ContentPicture} from '../parts'
import {cardActivation, logActivateDigitalCardClick} from './CardActivation'

/**
 * The introduction must be loaded before the route is opened, as `openDigitalIntroduction` does.
 */
type Props = {route: {params: {introduction: DigitalCardIntroduction}}}

/** Introduces the digital card. Users who accept its terms get one. */
export function DigitalCardOnboardingScreen({route: {params}}: Props) {
  const [isAccepted, setIsAccepted] = useState(false)
  const close = () => {
    logCardButton('oPayTarDigOnb_boton_volverHome')
    closeRoute()
  }
  // Ticking and unticking send the same event.
  const toggle = () => {
    const componenteUi_nombre = 'oPayTarDigCre_checkbox_TYC'
    firebaseGenericTag('checkbox_clic', {componenteUi_nombre, funnel_nombre: 'oPayTarDigCre', id: 27})
    setIsAccepted(!isAccepted)
  }
  // Without a valid PIN, `create` ends before it changes the route. The user then stays here with
  // the box still ticked and can press again.
  const activate = useBusyGuard(() => {
    AmplitudService.logEvent('aceptaTerminosCondiciones', {producto: 'Tarjeta digital'})
    logActivateDigitalCardClick()
    return cardActivation().create()
  })
  return (
    <Screen
      hasCross
      onBack={close}
      margin={0}
      bottom={
        <View style={styles.bottom}>
          <Terms isAccepted={isAccepted} onToggle={toggle} />
          <OrvelButton label="Activar tarjeta digital" wide onPressed={isAccepted ? activate : null} />
        </View>
      }
    >
      <Pages introduction={params.introduction} />
    </Screen>
  )
}

function Pages({introduction}: {introduction: DigitalCardIntroduction}) {
  // The initializer runs once, so the carousel and `follow` share one controller across renders.
  const [controller] = useState(() => new CarouselController())
  // Counts the first page as seen on mount, without waiting for a page change.
  useEffect(() => logAwareness(0), [])
  // `as const` keeps the names as literal types, so that the built keys are checked: 'first' gives
  // `first_view_image`, `first_view_title` and `first_view_description`.
  const pages = (['first', 'second', 'third'] as const).map(name => (
    <View key={name} style={styles.page}>
      <ContentPicture source={introduction[`${name}_view_image`]} instead="digital_card_onboarding_first.svg" />
      <Heading size={24} style={styles.text}>
        {introduction[`${name}_view_title`]}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{introduction[`${name}_view_description`]}</Text>
    </View>
  ))
  // With three pages, index 2 stops the automatic change and swiping back to index 1 starts it
  // again. The cast holds only while there are exactly three pages; another one needs a wider type
  // in `logAwareness`.
  const follow = (index: number) => {
    logAwareness(index as 0 | 1 | 2)
    // The last page stays until the user swipes.
    if (index === pages.length - 1) controller.stopAutoPlay()
    else controller.startAutoPlay()
  }
  return (
    <BannerCarousel
      itemCount={pages.length}
      itemBuilder={index => pages[index]}
      autoPlay
      autoPlayIntervalMs={6000}
      controller={controller}
      onPageChanged={follow}
      indicator={{padding: 16}}
      indicatorBelow
    />
  )
}

function Terms({isAccepted, onToggle}: {isAccepted: boolean; onToggle: () => void}) {
  // The address is read when the link is pressed, from the same record of the wallet's data that
  // gives `create` the version of the terms.
  const openTerms = () => {
    logCardButton('oPayTarDigCre_boton_TYCVer')
    return openDocument(wallet().home?.configuracion.terminosCondicionesTarjetaDigital.url)
  }
  const text = bodyTextStyle14(kitGreyText)
  return (
    <View style={styles.terms}>
      <CheckBox checked={isAccepted} onToggle={onToggle} label="He leído y acepto los términos y condiciones" />
      <Text style={[text, styles.sentence]}>
        {'He leído y acepto los '}
        <InlineLink text="términos y condiciones" onPress={openTerms} />
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', rowGap: 12, paddingHorizontal: 24},
  text: {textAlign: 'center'},
  bottom: {paddingHorizontal: 24, rowGap: 16},
  terms: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  sentence: {flex: 1},
})
