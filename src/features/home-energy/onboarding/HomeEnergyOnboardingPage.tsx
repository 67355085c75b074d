/*
 * Presents the solar service in a carousel and leads the user on to the website or to
 * registration. Each of the three ways on, which are back, learn more and register, first logs an
 * analytics event and then acts. The slides come from `onboardingSlides`, whose length sets the
 * number of carousel items. Registration opens as a sheet, and nothing here closes this page when
 * that happens.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {AmplitudService} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {openRegistrationSheet} from '../registration/RegistrationSheet'
import {onboardingSlides} from './onboardingSlides'

/**
 * These names belong to analytics and are separate from the button labels: the button "Conoce más"
 * is logged as "Conocer más". A new label therefore leaves the events unchanged.
 */
const logChoice = (nombre_cta: string) => AmplitudService.logEvent('seleccionOnboardingHelvo', {nombre_cta})

export function HomeEnergyOnboardingPage() {
  const close = () => {
    AmplitudService.logEvent('cierreOnboardingHelvo')
    closeRoute()
  }
  const learnMore = () => {
    logChoice('Conocer más')
    return launchURL(`${AppConfig.endpoints.websiteUrl}/energia-solar`, 'externalApplication')
  }
  const register = () => {
    logChoice('Registra tu hogar')
    openRegistrationSheet()
  }
  // The page has no margin of its own, so the slides and the buttons each add 24 at the sides. The
  // `!` on the slide holds as long as the carousel asks for indexes below `itemCount`.
  return (
    <Screen
      onBack={close}
      scrolls={false}
      margin={0}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton label="Conoce más" wide style={OrvelButtonStyle.outlined} onPressed={learnMore} />
          <OrvelButton label="Registra tu hogar" wide onPressed={register} />
        </View>
      }
    >
      <BannerCarousel
        itemCount={onboardingSlides.length}
        itemBuilder={index => <Slide {...onboardingSlides[index]!} />}
        indicator={{padding: 8}}
        indicatorBelow
      />
    </Screen>
  )
}

/**
 * The props are typed from the entries of `onboardingSlides`, so a key renamed there fails to
 * compile here.
 */
function Slide({animation, title, text}: (typeof onboardingSlides)[number]) {
  return (
    <View style={styles.slide}>
      <View style={styles.picture}>
        <Picture name={animation} width="100%" height="100%" />
      </View>
      <Heading size={24} style={styles.text}>
        {title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
    </View>
  )
}

/**
 * Only the picture may shrink below its height of 260, which leaves the title and text at full
 * size on a short screen.
 */
const styles = StyleSheet.create({
  slide: {flex: 1, justifyContent: 'center', rowGap: 12, paddingHorizontal: 24},
  picture: {flexShrink: 1, height: 260},
  text: {textAlign: 'center'},
  buttons: {rowGap: 12, paddingHorizontal: 24},
})
