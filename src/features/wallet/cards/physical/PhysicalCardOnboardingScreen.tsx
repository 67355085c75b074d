/*
 * Presents the physical card, with ways to buy one and a button to link one already owned.
 * Picture, texts and the delivery offer come from the introduction in the route parameters, while
 * the store option is fixed. Linking scans or takes a typed code and hands it to
 * `beginAssignment`. The delivery offer first asks in a sheet and only then leaves the app.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {setting} from '@/platform/settings'
import {scanCode} from '@/features/scanner'
import {logCardButton, logCardView} from '../cardEvents'
import type {PhysicalCardIntroduction} from '../cardRecords'
import {beginAssignment} from '../entries'
import {InfoSheet} from '../InfoSheet'
import {ContentPicture} from '../parts'
import {CameraHint, CodeHelp} from '../scannerTexts'

type Props = {route: {params: {introduction: PhysicalCardIntroduction}}}

/** Tells where to buy a physical card, and lets users who have one link it. */
export function PhysicalCardOnboardingScreen({route: {params}}: Props) {
  // `uber_eats` decides whether the delivery option appears at all; `uber_eats_image` only
  // supplies the picture of its sheet.
  const {image, title, description, uber_eats, uber_eats_image} = params.introduction
  // The events are logged before the scanner opens, so they count taps on the button and not
  // linked cards.
  const activate = useBusyGuard(async () => {
    AmplitudService.logEvent('activarProducto', {producto: 'Tarjeta física'})
    logCardButton('oPayTarFisAsi_boton_activar')
    logCardView('scanner')
    const code = await scanCardCode()
    // Without a code, for example when the scanner is left, the user stays on this page.
    if (code) await beginAssignment(code)
  })
  // The screen has no margin of its own, so the bottom panel can reach both edges. Content and
  // panel each add a padding of 24 instead.
  return (
    <Screen
      margin={0}
      contentStyle={styles.content}
      bottom={
        <View style={styles.panel}>
          <View style={styles.line}>
            <Text style={subtitleTextStyle({color: kitNavyText})}>Si ya tienes tu tarjeta física</Text>
            <Picture name="orvel_pay_mini_icon.svg" width={24} height={24} />
          </View>
          <OrvelButton label="Actívala aquí" wide onPressed={activate} />
        </View>
      }
    >
      <View style={styles.top}>
        <ContentPicture source={image} instead="physical_card_onboarding.svg" height={190} />
        <Heading size={24} style={styles.text}>
          {title}
        </Heading>
        <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>{description}</Text>
      </View>
      <View style={[styles.option, styles.store]}>
        <BuyOption icon="physical_onboarding_card_tindra.svg" text="Cómprala en Tindra o Lumba" />
      </View>
      {uber_eats && (
        <Tap onPress={() => offerDelivery(uber_eats_image)} reach={0} style={styles.option}>
          <BuyOption icon="physical_onboarding_card_uber_eats.svg" text="Pídela por Uber Eats" />
          <Picture name="chevron_right.svg" width={20} height={20} color={kitBlue} />
        </Tap>
      )}
      <View style={styles.line}>
        <Picture name="info_circle.svg" width={20} height={20} />
        <Text style={[captionTextStyle12(kitGreyText), styles.stretch]}>
          Tarjeta no válida para retiros en cajeros automáticos
        </Text>
      </View>
    </Screen>
  )
}

/**
 * Has no tap of its own: the store option is plain information, while the delivery option wraps it
 * in a `Tap` and adds an arrow. Stretching the texts pushes that arrow to the right edge.
 */
const BuyOption = ({icon, text}: {icon: string; text: string}) => (
  <View style={[styles.line, styles.stretch]}>
    <Picture name={icon} width={32} height={32} />
    <Text style={[mediumTextStyle(kitNavyText), styles.stretch]}>{text}</Text>
  </View>
)

/** Matches the 16 characters below the card's QR code. */
const scanCardCode = () =>
  scanCode({
    // Only the length is checked: 15 or 17 characters fail, and so do 16 that are typed with
    // spaces between them. The limit below and the help text name the same number, so the three
    // have to change together.
    validator: code => code.length === 16,
    maxCodeLength: 16,
    header: <Picture name="physical_card_scan_qr_icon.svg" width={72} height={58} />,
    customText: <CameraHint />,
    manualEntryIcon: <Picture name="scan_qr_example.svg" width={96} height={77} />,
    manualEntryView: (
      <CodeHelp
        title="¿Dónde encuentro el código de mi tarjeta Orvel Pay?"
        text="Bajo el QR podrás encontrar un código de 16 caracteres."
      />
    ),
  })

/**
 * Explains what to search for in the other app before the user leaves this one, since the link
 * alone doesn't tell. An empty `image` falls back to the picture of the card.
 */
async function offerDelivery(image: string) {
  // The sheet is opened as a question, and the function waits here until it is answered. The
  // primary button answers `true`.
  const goesThere = await ask<boolean>(
    answer => (
      <InfoSheet
        picture={image || 'physical_card_onboarding.svg'}
        onClose={answer}
        primary={{label: 'Ir a Uber Eats', onPress: () => answer(true)}}
      >
        <Heading size={24}>Entra a Tindra Orvel en Uber Eats y busca Tarjeta Orvel Pay</Heading>
        <Text style={bodyTextStyle16(kitGreyText)}>
          Sujeto a disponibilidad de stock en tienda y cobertura en la zona.
        </Text>
      </InfoSheet>
    ),
    'sheet',
  ).answered
  // A sheet that ends without a yes logs nothing and opens nothing, so the event below counts
  // users who chose to go.
  if (!goesThere) return
  AmplitudService.logEvent('irAUberEats', {nombre_cta: 'Ir A Uber Eats'})
  // The address comes from the app's settings and not from the introduction, so new content can
  // change the offer's picture but not where it leads.
  await launchURL(setting('DELIVERY_PARTNER_URL'), 'externalApplication')
}

/**
 * `store` is applied after `option` and overrides its border and background, so the two options
 * differ in colour but not in size. The panel's shadow has a negative vertical offset, which casts
 * it upwards over the content.
 */
const styles = StyleSheet.create({
  content: {paddingHorizontal: 24, rowGap: 12},
  top: {alignItems: 'center', rowGap: 8, marginBottom: 8},
  text: {textAlign: 'center'},
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 12,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  store: {borderColor: kitBannerBlue, backgroundColor: kitBannerBlue},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  stretch: {flex: 1},
  panel: {
    marginTop: -8,
    paddingHorizontal: 24,
    paddingTop: 16,
    rowGap: 12,
    borderTopWidth: 1,
    borderColor: kitCardBorder,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    boxShadow: '0 -4px 12px #0C122D14',
  },
})
