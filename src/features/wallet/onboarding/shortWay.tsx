/*
 * Draws the shorter registration, which presents opening a wallet as three steps to tick off. The
 * intro takes the acceptance, one form collects the data, and the progress page then sends the
 * user to the picture hints or to the PIN, depending on how far the opening has come. That
 * progress is derived from `accountOpening()` and not stored here. ValidationScreen shows the same
 * progress page while the pictures are checked and after they pass.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {ExpandableSection} from '@/design/lists/ExpandableSection'
import {closeRoute, closeService, replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitDoneGreen,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitSurfaceBlue,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {Switch} from '@/design/controls/Switch'
import {Tap} from '@/design/Tap'
import {
  bodyTextStyle14,
  bodyTextStyle16,
  boldTextStyle,
  buildTextStyle,
  captionTextStyle12,
  mediumTextStyle,
  mediumTextStyle12,
  subtitleTextStyle,
} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {FBAppEvents, firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {plainWords} from '@/values/inputChecks'
import {greeting} from '@/values/words'
import {waitingAmber} from '../colors'
import {chooseAddress} from '../search/searchPages'
import {AcceptanceRow} from '../terms/AcceptanceRow'
import {openDocument} from '../terms/openDocument'
import {accountOpening, walletDocuments} from './AccountOpening'
import {explainDataNeed, explainTaxes} from './explanations'
import {logDataEntered, logOnboardingView} from './onboardingEvents'
import {confirmNewPin, openPinCreation, startAccountCreation} from './validateIdentity'

/* The shorter registration for a wallet: one page of questions, then a list of finished steps. */

const steps = ['Datos personales', 'Validación de identidad', 'Crea tu PIN Orvel Pay']

/**
 * Shared by the intro, the progress page and the picture hints, so a change of wording reaches all
 * three.
 */
const Protection = () => (
  <Text style={[captionTextStyle12(kitGreyText), styles.text]}>
    Tus datos están protegidos 🔒Utilizamos un sistema encriptado pensado en tu seguridad.
  </Text>
)

/**
 * A single tick covers both documents here, whereas WalletTermsScreen has one for each. It is
 * local state and starts unticked on each mount.
 */
export function StepsIntroScreen() {
  const [isAccepted, setIsAccepted] = useState(false)
  const toggle = () => {
    // `isAccepted` still holds the old value at this point, so the tag is sent when the box gets
    // ticked and not when it is cleared.
    if (!isAccepted) firebaseGenericTag('billetera_visualizacion_tyc')
    setIsAccepted(!isAccepted)
  }
  // Runs only after acceptance, since the button has no handler before. The view is logged here
  // because PersonalDataScreen doesn't log it when it opens.
  const activate = () => {
    logOnboardingView('personalData')
    replaceRoute('/orvelpay/inscripcion/formulario')
    firebaseGenericTag('billetera_iniciar_activacion')
    FBAppEvents.tagEvent('oPayOnb_iniciar_activacion')
  }
  return (
    <Screen
      bottom={
        <View style={styles.buttons}>
          <AcceptanceRow
            isAccepted={isAccepted}
            onToggle={toggle}
            text="He leído y acepto los términos y condiciones y la política de privacidad."
          />
          <OrvelButton label="Activar cuenta" wide onPressed={isAccepted ? activate : null} />
          <OrvelButton label="En otro momento" wide style={OrvelButtonStyle.text} onPressed={closeRoute} />
        </View>
      }
      contentStyle={styles.content}
    >
      <View style={styles.centred}>
        <Picture name="lib/assets/wallet_kyc.png" height={156} />
        <Title text={'Activa tu cuenta en \n3 simples pasos 😉'} />
      </View>
      <View style={styles.card}>
        <Text style={bodyTextStyle14(kitGreyText)}>
          {'Ten tu cédula vigente a mano, ¡recuerda  que debes ser mayor de edad!'}
        </Text>
        <Steps />
      </View>
      <TermsSection />
      <Text style={bodyTextStyle14(kitGreyText)}>
        Si no tienes tiempo de leer ahora, tranqui, te enviaremos una copia de los términos a tu correo.
      </Text>
      <Protection />
    </Screen>
  )
}

/**
 * The links to the documents sit in an expandable section, so the user can accept on the intro
 * page without opening it.
 */
function TermsSection() {
  const {terminosCondiciones, politicaPrivacidad} = walletDocuments()
  const openPrivacy = () => {
    firebaseGenericTag('billetera_visualizacion_tyc')
    // `void` ignores the promise of the opening document, as the tap has nothing left to do
    // afterwards.
    void openDocument(politicaPrivacidad.url)
  }
  return (
    <ExpandableSection
      title={<Text style={mediumTextStyle(kitNavyText)}>Términos y Política de Privacidad</Text>}
      childrenPadding={styles.terms}
    >
      <Text style={bodyTextStyle14(kitGreyText)}>
        {
          'Para activar tu cuenta Orvel Pay, primero debes aceptar sus Términos y Condiciones y su Política de Privacidad.\nAl hacerlo, declaras estar de acuerdo con las condiciones relacionadas a la creación y utilización de la cuenta y tus datos.'
        }
      </Text>
      <Text style={bodyTextStyle14(kitGreyText)}>Más información en:</Text>
      <OutwardLink
        text="Términos y condiciones"
        onPress={() => openDocument(terminosCondiciones.url, 'externalApplication')}
      />
      <OutwardLink text="Política de privacidad" onPress={openPrivacy} />
    </ExpandableSection>
  )
}

/**
 * `onPress` may return anything, so handlers that return a promise and handlers that return
 * nothing both fit.
 */
const OutwardLink = ({text, onPress}: {text: string; onPress: () => unknown}) => (
  <Tap role="link" onPress={onPress} style={styles.link}>
    <Text style={mediumTextStyle(kitBlue)}>{text}</Text>
    <Picture name="external_link_icon.svg" width={16} height={16} color={kitBlue} />
  </Tap>
)

/**
 * Takes its text as a prop so that callers can pass a string expression. A "\n" breaks the line
 * there, while in plain JSX text it would appear as two characters.
 */
const Title = ({text}: {text: string}) => (
  <Heading size={24} style={styles.text}>
    {text}
  </Heading>
)

/** `done` is the number of finished steps. */
const Steps = ({done}: {done?: number}) => (
  <View>
    {steps.map((step, index) => {
      // Without `done`, as on the intro page, no step is ticked and none is bold. With `done` = 1,
      // index 0 shows a green tick, index 1 shows a blue "2" with its name in bold as the next
      // step, and index 2 shows a plain "3". With 3, all are ticked and none is bold.
      const isDone = done !== undefined && index < done
      const color = isDone ? kitDoneGreen : kitBlue
      return (
        <View key={step} style={styles.step}>
          <View style={styles.rail}>
            <View style={[styles.mark, {borderColor: color}]}>
              <Text style={boldTextStyle(color)}>{isDone ? '✓' : index + 1}</Text>
            </View>
            {index < steps.length - 1 && <View style={styles.line} />}
          </View>
          <Text style={[buildTextStyle({color: kitNavyText, weight: index === done ? 700 : 400}), styles.name]}>
            {step}
          </Text>
        </View>
      )
    })}
  </View>
)

/**
 * Asks on one page what the longer registration spreads over its address and occupation steps, and
 * writes to the same `data` form.
 */
export const PersonalDataScreen = observer(function PersonalDataScreen() {
  const opening = accountOpening()
  const {data, paysTaxesAbroad} = opening
  // The switch says "only in Chile" while the opening stores the opposite, so the value is
  // negated. Turning it on stores false and opens the explanation; turning it off stores true,
  // sends a tag and brings up the notice below the switch.
  const changeTaxes = (isOnlyInChile: boolean) => {
    opening.setPaysTaxesAbroad(!isOnlyInChile)
    if (isOnlyInChile) return explainTaxes()
    return firebaseGenericTag('billetera_pago_impuestos_extranjero')
  }
  // Leads to the progress page, which at this point counts one finished step, and not straight to
  // the pictures.
  const goOn = () => {
    Keyboard.dismiss()
    logDataEntered()
    replaceRoute('/orvelpay/inscripcion/avance')
    firebaseGenericTag('billetera_ir_a_validacion')
  }
  // The house number may stay empty. An occupation of blanks trims to an empty string and doesn't
  // count, so the button stays without a handler.
  const isComplete = !!data.address && !!data.typedOccupation.trim()
  // `data.setNumber` and `data.typeOccupation` are handed over as bare functions, so they have to
  // work without `data` in front of the call. Turning them into ordinary methods that rely on
  // `this` would break typing in both fields.
  return (
    <Screen
      title="Datos personales"
      action={
        <Tap onPress={explainDataNeed} label="¿Por qué te pedimos estos datos?">
          <Picture name="lib/assets/question_mark.png" width={25} height={25} />
        </Tap>
      }
      bottom={<OrvelButton label="Continuar" wide onPressed={isComplete ? goOn : null} />}
      contentStyle={styles.content}
    >
      <View style={styles.greeting}>
        <Picture name="lib/assets/left_bubble.png" width={48} height={48} />
        <View style={styles.bubble}>
          <Text style={subtitleTextStyle({color: kitNavyText})}>
            {`${greeting(userDataState.current.usuario.nombre)} 👋`}
          </Text>
          <Text style={bodyTextStyle14(kitGreyText)}>Necesitamos más datos tuyos, ¿nos ayudas?</Text>
        </View>
      </View>
      <Label text="Ingresa tu dirección" />
      <ChoiceField
        label="Dirección particular"
        value={data.address}
        onPress={async () => {
          // A falsy result means no address was chosen, and the one entered earlier then stays.
          const address = await chooseAddress('Ingresa tu dirección')
          if (address) data.setAddress(address)
        }}
      />
      <TextField
        label="N° de casa o dpto"
        value={data.number}
        onChange={data.setNumber}
        maxLength={40}
        allowed={plainWords}
        submitKey="next"
      />
      <Label text="¿Cuál es tu ocupación?" />
      <TextField
        label="Profesión, oficio o actividad"
        value={data.typedOccupation}
        onChange={data.typeOccupation}
        maxLength={100}
        allowed={plainWords}
        submitKey="next"
      />
      <Tap role="link" onPress={explainDataNeed} style={styles.why}>
        <Text style={mediumTextStyle(kitBlue)}>¿Por qué te pedimos estos datos?</Text>
      </Tap>
      <View style={styles.taxes}>
        <Text style={[bodyTextStyle16(kitNavyText), styles.stretch]}>Solo pago impuestos en Chile</Text>
        <Switch label="Solo pago impuestos en Chile" isOn={!paysTaxesAbroad} onChange={changeTaxes} />
      </View>
      {paysTaxesAbroad && (
        <Text style={mediumTextStyle12(waitingAmber)}>
          * Pronto nos pondremos en contacto contigo para corroborar la información.
        </Text>
      )}
    </Screen>
  )
})

const Label = ({text}: {text: string}) => <Text style={boldTextStyle(kitNavyText)}>{text}</Text>

/** The titles of the progress page, by the number of finished steps. */
const progress: Record<number, {title: string; /** While the next step is being checked. */ waiting?: string}> = {
  1: {title: '¡Genial! Ya verificamos tus datos', waiting: 'Por seguridad, estamos validando tu identidad 😉'},
  2: {
    title: '¡Felicitaciones! Acabamos \nde validar tu identidad',
    waiting: 'Esto estará listo en un abrir y cerrar de ojos',
  },
  3: {title: '¡Genial! Tu cuenta Orvel Pay está configurada 💪 '},
}

/** Shows the finished steps and the next one. With `isWaiting`, the wallet is checking the user's pictures. */
export const ProgressScreen = observer(function ProgressScreen({isWaiting = false}: {isWaiting?: boolean}) {
  // Read inside an observer, so the page moves on by itself when the check passes or the opening
  // becomes complete.
  const {validation, purpose, isComplete} = accountOpening()
  // The check for the PIN only starts when the account exists.
  const hasAccount = validation.kind === 'passed' || purpose === 'pin'
  // The most advanced state wins. A running check for the account gives 1; once it passes, or when
  // the purpose is 'pin', the result is 2; `isComplete` gives 3 whatever the others say.
  const done = isComplete ? 3 : hasAccount ? 2 : 1
  // The assertion holds because `done` is 1, 2 or 3 and the table has an entry for each. Only
  // `waiting` can be missing, for 3, and the title below then falls back to `title`.
  const {title, waiting} = progress[done]!
  // One button serves two steps: without an account it leads to the picture hints, with one to the
  // creation of the PIN. The choice is made inside the argument, so the hook itself is called on
  // every render.
  const goOn = useBusyGuard(hasAccount ? openPinCreation : validate)
  // While waiting, the button stays in place without a handler; on completion it disappears. The
  // status role covers the picture and title, which are the parts that change as the check
  // proceeds.
  return (
    <Screen
      hasBack={false}
      // Back does nothing, because the next page opens by itself.
      onBack={isWaiting || isComplete ? () => {} : closeService}
      background={kitSurfaceBlue}
      bottom={
        <View style={styles.buttons}>
          {!isComplete && <OrvelButton label="Continuar" wide onPressed={isWaiting ? null : goOn} />}
          <Protection />
        </View>
      }
      contentStyle={[styles.content, styles.untitled]}
    >
      <View role="status" style={styles.centred}>
        {isWaiting ? (
          <OrvelLoader size={70} />
        ) : (
          <Picture name="lib/assets/state_success.png" width={112} height={112} />
        )}
        <Title text={(isWaiting && waiting) || title} />
      </View>
      <View style={[styles.card, styles.progress]}>
        <Steps done={done} />
      </View>
    </Screen>
  )
})

/**
 * Starts the identity step for a new account. The `of` parameter selects the texts and the start
 * function in `photos`, so it must be one of the keys there.
 */
function validate() {
  logOnboardingView('identityIntro')
  replaceRoute('/orvelpay/inscripcion/fotos', {of: 'account'})
}

/**
 * The keys match the `of` values declared for the pictures route. Each entry brings its own
 * `start`, so the hints page needs no branch: 'account' begins the account creation and 'pin'
 * confirms the new PIN.
 */
const photos = {
  account: {
    picture: 'lib/assets/anim/carnet_identity.json',
    title: 'Validaremos tu identidad con una foto de tu cédula y rostro.',
    hints: [
      'Prepara tu cédula de identidad vigente.',
      'Busca un lugar bien iluminado y limpia tu cámara.',
      'Sigue las instrucciones en la pantalla para escanear tu cédula original y tu rostro en segundos.',
    ],
    start: startAccountCreation,
  },
  pin: {
    picture: 'women.svg',
    title: 'Tu PIN está listo, validemos tu identidad para guardarlo.',
    hints: ['Busca un lugar con buena iluminación.', 'Centra tu rostro en el recuadro.', 'El escaneo será automático'],
    start: confirmNewPin,
  },
}

/** Explains how to take good pictures, before the camera opens. */
export function PhotoHintsScreen({route: {params}}: {route: {params: {of: keyof typeof photos}}}) {
  // `params.of` has to be present, because the destructuring would throw on a missing entry.
  const {picture, title, hints, start} = photos[params.of]
  // The guarded function differs with the purpose, but the hook is the same call on each render.
  const press = useBusyGuard(start)
  // Back leads to the progress page for both purposes. That page works out the step again from the
  // opening: with purpose 'pin' it shows at least two finished steps and offers the PIN creation.
  // The hints are joined with a blank line between them, as the page takes a single text.
  return (
    <PicturePage
      picture={picture}
      title={title}
      text={hints.join('\n\n')}
      hasBack
      onBack={() => replaceRoute('/orvelpay/inscripcion/avance')}
      bottom={
        <>
          <OrvelButton label="Validar identidad" wide onPressed={press} />
          <Protection />
        </>
      }
    />
  )
}

/**
 * `mark` is a circle because its radius of 16 is half its side of 32; the two have to change
 * together. `untitled` adds space at the top for the progress page, which has no title bar text,
 * unlike the form.
 */
const styles = StyleSheet.create({
  content: {rowGap: 16},
  untitled: {paddingTop: 48},
  centred: {alignItems: 'center', rowGap: 12},
  text: {textAlign: 'center'},
  buttons: {rowGap: 12},
  card: {rowGap: 14, padding: 16, borderWidth: 1, borderColor: kitCardBorder, borderRadius: 18},
  progress: {paddingVertical: 24, backgroundColor: kitWhite},
  step: {flexDirection: 'row', columnGap: 17},
  rail: {alignItems: 'center'},
  line: {width: 1, height: 16, backgroundColor: kitOptionBorder},
  name: {paddingTop: 6},
  mark: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  terms: {rowGap: 10, paddingBottom: 12},
  link: {flexDirection: 'row', alignItems: 'center', columnGap: 6, alignSelf: 'flex-start'},
  greeting: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  bubble: {flex: 1, rowGap: 4, padding: 14, borderRadius: 18, borderTopLeftRadius: 4, backgroundColor: kitBannerBlue},
  why: {alignSelf: 'flex-start'},
  taxes: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingTop: 16,
    borderTopWidth: 1,
    borderColor: kitCardBorder,
  },
  stretch: {flex: 1},
})
