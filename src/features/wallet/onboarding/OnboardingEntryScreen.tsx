/*
 * Shows the invitation to open a wallet and starts the registration when the user taps the button.
 * Remote settings decide two separate things: whether there is one page or a carousel of three,
 * and whether the full or the shorter registration follows. On arrival the screen also refreshes
 * the user's record, and goes straight on to the wallet if the account turns out to exist. Views
 * are logged as the pages appear.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {closeRoute, currentPageName, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {bodyTextStyle16} from '@/design/text'
import {userDataState} from '@/session/appState'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {fetchUserRecord} from '@/session/userRecord'
import type {AnyText} from '@/values/records'
import {goOnToWallet} from '../openWallet'
import {accountOpening, walletDocuments} from './AccountOpening'
import {logAwareness, logOnboardingStep, logOnboardingView} from './onboardingEvents'

/** Invites the user to open a wallet, on one page or on three, as the remote configuration says. */
export const OnboardingEntryScreen = observer(function OnboardingEntryScreen() {
  // Kept in state so that the layout and its button stay the same while the screen is open, even
  // if the remote setting changes.
  const [isSingle] = useState(orvelPayRemoteSettings.awareness)
  // Runs once on arrival. The void drops the promise, because an effect may only return a cleanup
  // function.
  useEffect(() => void enterIfOpened(), [])
  // The registration must know its kind before its first page opens, so begin comes before
  // openRoute. With newOnboarding on, isShort is false and the terms open; with it off, isShort is
  // true and the list of steps opens.
  const start = (isFromCarousel = false) => {
    const isNewWay = orvelPayRemoteSettings.newOnboarding
    accountOpening().begin(!isNewWay)
    if (isNewWay && isFromCarousel) logOnboardingStep('activarProducto', {funnel: 'Orvel Pay'})
    logOnboardingView('terms')
    openRoute(isNewWay ? '/orvelpay/inscripcion/terminos' : '/orvelpay/inscripcion/pasos')
  }
  return (
    <Screen
      hasCross
      margin={0}
      bottom={
        <View style={styles.bottom}>
          {isSingle ? (
            <OrvelButton label="Activar cuenta" wide onPressed={() => start()} />
          ) : (
            <OrvelButton label="Activa gratis" wide onPressed={() => start(true)} />
          )}
        </View>
      }
      contentStyle={styles.content}
    >
      {isSingle ? <SingleView /> : <Pages />}
    </Screen>
  )
})

/**
 * Opens the wallet if the account exists by now: its identity check may have ended while the app was closed or offline.
 */
async function enterIfOpened(): Promise<void> {
  await fetchUserRecord()
  // The record has to be fetched first, or the old state would be tested. The page is checked too,
  // because the user may have moved on during the request, and closeRoute would then close another
  // page.
  if (userDataState.current.usuario.estadoBilletera === 'none' || currentPageName() !== '/orvelpay/inscripcion') return
  closeRoute()
  await goOnToWallet()
}

function SingleView() {
  // The single page has its own texts, number 4, but shares its picture with the first page of the
  // carousel.
  const {titulo4, subtitulo4} = walletDocuments().textosOnboarding
  useEffect(() => logAwareness('single'), [])
  return <Invitation picture="first" title={titulo4} text={subtitulo4} />
}

function Pages() {
  const {titulo1, subtitulo1, titulo2, subtitulo2, titulo3, subtitulo3} = walletDocuments().textosOnboarding
  const pages = [
    <Invitation key={0} picture="first" title={titulo1} text={subtitulo1} />,
    <Invitation key={1} picture="second" title={titulo2} text={subtitulo2} />,
    <Invitation key={2} picture="third" title={titulo3} text={subtitulo3} />,
  ]
  // Logs the first page on arrival; onPageChanged logs the pages that follow. Indexes start at 0,
  // while the texts are numbered from 1.
  useEffect(() => logAwareness(0), [])
  return (
    <BannerCarousel
      itemCount={pages.length}
      itemBuilder={index => pages[index]}
      autoPlay
      infinite
      onPageChanged={index => logAwareness(index as 0 | 1 | 2)}
      indicator={{padding: 16}}
      indicatorBelow
    />
  )
}

type InvitationProps = {picture: 'first' | 'second' | 'third'; title: AnyText; text: AnyText}

function Invitation({picture, title, text}: InvitationProps) {
  // The picture is a square of 72% of the screen width, for example 288 on a screen 400 wide.
  const side = useScreenSize().width * 0.72
  return (
    <View style={styles.page}>
      <Picture name={`lib/assets/anim/wallet_onboarding_${picture}_page.json`} width={side} height={side} />
      <Heading size={24} style={styles.text}>
        {title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  content: {justifyContent: 'center'},
  page: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', rowGap: 12, paddingHorizontal: 24},
  text: {textAlign: 'center'},
  bottom: {paddingHorizontal: 24},
})
