/*
 * Leads the user through registering a car, with one page per step of a CarRegistration object.
 * The form writes into that object and submits it, a waiting page covers the request, and the
 * result is a refusal page or a success page. The success page goes on to show which malls let the
 * car in, read from the shared carAccess() state, so its text and picture can still change while
 * the user looks at it.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {InlineLink} from '@/design/controls/InlineLink'
import {Notice} from '@/design/notices/Notice'
import {DialogTitle} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14, bodyTextStyle16, subtitleTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {openSupportChat} from '@/network/support'
import {PaymentWaiting} from '@/features/payments'
import {SectionTitle} from '../parkingParts'
import {loadParkingHome} from '../start/loadParkingHome'
import {carAccess} from './CarAccess'
import {CarMallAccessList} from './CarMallAccessList'
import {CarRegistration, type Refusal} from './CarRegistration'
import {useMallAccess} from './useMallAccess'

type Props = {route: {params: {number: number; isFirst: boolean}}}

export const CarRegistrationScreen = observer(function CarRegistrationScreen({route: {params}}: Props) {
  // Created once per mounted screen, so the typed data and the memory of a lost response survive
  // every render and a return from a refusal. Later changes of the params do not reach it.
  const [registration] = useState(() => new CarRegistration(params))
  const {step, plate, alias, complaint, isValid} = registration
  // A refusal is an object and not a string, so all refusals share one content name.
  useContentName(typeof step === 'string' ? step : 'refused')
  if (step === 'saving') {
    return (
      <PaymentWaiting
        isProtected
        title="Estamos guardando tu auto"
        text="Por favor, no salgas de la app para continuar con el registro"
      />
    )
  }
  if (step === 'registered') return <CarRegistered plate={plate} onAccept={registration.finish} />
  // What remains besides the form is a Refusal. The checks above must come first, as they narrow
  // the type.
  if (step !== 'form') return <CarRefused refusal={step} onRetry={registration.backToForm} />
  // The button has no handler until the plate is valid. The alias is optional, since submit()
  // fills in a default.
  return (
    <Screen
      title="Registra tu auto"
      onBack={() => loadParkingHome()}
      hasSystemBack={false}
      bottom={<OrvelButton label="Registrar" wide onPressed={isValid ? registration.submit : null} />}
      contentStyle={styles.form}
    >
      <Text style={subtitleTextStyle({color: kitNavyText})}>Ingresa los datos del auto</Text>
      <TextField
        label="Patente"
        value={plate}
        onChange={registration.setPlate}
        allowed={/[a-zA-Z0-9]/}
        maxLength={6}
        error={complaint}
        capitalize="characters"
        submitKey="done"
      />
      <TextField label="Alias" value={alias} onChange={registration.setAlias} maxLength={30} submitKey="done" />
    </Screen>
  )
})

/**
 * Shows why a plate was refused. Going back leads to the form, which still holds the typed plate.
 */
function CarRefused({refusal, onRetry}: {refusal: Refusal; onRetry: () => void}) {
  const {title, text, hasSupport = false, isFinal} = refusal
  // If any other plate would be refused as well, the form is of no use and the button leaves for
  // parking's home. Otherwise it does the same as going back.
  const leave = isFinal ? () => loadParkingHome() : onRetry
  return (
    <PicturePage
      picture="parking_car_error.svg"
      title={title}
      text={text}
      hasBack
      onBack={onRetry}
      bottom={
        <>
          <OrvelButton
            label="Salir"
            wide
            style={hasSupport ? OrvelButtonStyle.outlined : OrvelButtonStyle.primary}
            onPressed={leave}
          />
          {hasSupport && <OrvelButton label="Escribe por WhatsApp" wide onPressed={() => openSupportChat()} />}
        </>
      }
    />
  )
}

/**
 * Sums up all malls in one state, and the order of the checks matters. One 'ok' is enough: with an
 * 'invalid' and an 'ok' entry the result is 'letIn', even while others are under way. An empty
 * list counts as still being asked, so a refusal is not announced before there is any entry. Only
 * after that does a lost result separate 'unknown' from 'refused'.
 */
function whetherLetIn({malls, isUnderWay, isLost}: ReturnType<typeof carAccess>): keyof typeof words {
  if (malls.some(({status}) => status === 'ok')) return 'letIn'
  if (isUnderWay || !malls.length) return 'asked'
  return isLost ? 'unknown' : 'refused'
}

/**
 * The keys are also the return type of whetherLetIn(), so a new state needs its text here to
 * compile.
 */
const words = {
  letIn: 'Ya puedes entrar y salir de forma automática y todos los cargos se harán a tu método de pago.',
  asked: 'Estamos pidiendo a los estacionamientos que lo dejen entrar.',
  unknown: 'Aún no sabemos qué estacionamientos lo dejan entrar. Míralo más tarde en tu auto.',
  refused: 'Por ahora ningún estacionamiento lo deja entrar de forma automática. Puedes pedirlo otra vez más tarde.',
}

type CarRegisteredProps = {plate: string; onAccept: () => unknown}

/**
 * Success page. The car is registered whatever the malls answer, so the heading is fixed and only
 * the picture, the text and the section title depend on the access.
 */
const CarRegistered = observer(function CarRegistered({plate, onAccept}: CarRegisteredProps) {
  useMallAccess(plate, 'register')
  const state = whetherLetIn(carAccess())
  // The back handler does nothing, which leaves the button at the bottom as the way on, through
  // finish().
  return (
    <Screen
      hasBack={false}
      onBack={() => {}}
      bottom={<OrvelButton label="Aceptar" wide onPressed={onAccept} />}
      contentStyle={styles.registered}
    >
      <View style={styles.head}>
        <Picture name={state === 'refused' ? 'warning_parking.svg' : 'register_success.svg'} width={180} height={140} />
        <Heading size={24} style={styles.centred}>
          Tu auto ha sido registrado exitosamente
        </Heading>
        <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{words[state]}</Text>
      </View>
      <SectionTitle title={state === 'letIn' ? 'Estacionamientos Habilitados' : 'Estacionamientos'} />
      <CarMallAccessList />
      <Notice>
        Puedes continuar y gestionar los estacionamientos habilitados más adelante.{' '}
        <InlineLink isUnderlined text="Saber más" onPress={explainPermissions} />
      </Notice>
    </Screen>
  )
})

/**
 * Opens a sheet that explains the permissions. The button uses the close function that ask()
 * returns. Its callback may refer to it although the same statement defines it, because it runs on
 * a press, after ask() has returned.
 */
function explainPermissions() {
  const {close} = ask(
    answer => (
      <Sheet onClose={answer} stays style={styles.sheet}>
        <SheetHeader />
        <View style={styles.head}>
          <Picture name="parking_permissions_modal.svg" width={180} height={140} />
          <DialogTitle text="Gestión y permisos" />
          <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
            Puedes habilitar o deshabilitar los permisos de estacionamiento. Por cada auto registrado en Parking de app
            Orvel.
          </Text>
        </View>
        <Notice>También puedes conocer eventuales problemas y como solucionar estos.</Notice>
        <OrvelButton label="Entendido" wide onPressed={() => close()} />
      </Sheet>
    ),
    'sheet',
  )
}

const styles = StyleSheet.create({
  form: {rowGap: 20, paddingTop: 16},
  registered: {rowGap: 16, paddingTop: 48},
  head: {alignItems: 'center', rowGap: 12},
  centred: {textAlign: 'center'},
  sheet: {padding: 24, rowGap: 16},
})
