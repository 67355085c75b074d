/*
 * Shows the steps a person goes through at a station: finding the shipping centre's code, choosing
 * between a bag and an already issued shipment, and finding the code on the parcel. `Instruction`
 * gives these pages one layout, while the choice page builds its own from tiles. The shared
 * shipment draft links the steps: the first page resets it, and the bag and package pages need its
 * origin. Buttons lead on to the scanners, the points map or other routes, and most log the tap
 * first.
 */
import {useEffect, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Screen} from '../../../design/Screen'
import {Tile} from '../../../design/Tile'
import {bodyTextStyle16, titleTextStyle24} from '../../../design/text'
import {AmplitudService, courierLogScreenView} from '../../../platform/analytics'
import {tagCourierButton} from '../courierEvents'
import {returnToCourierHome} from '../shipping/returnToCourierHome'
import {shipmentDraft} from '../shipping/ShipmentDraft'
import {useNeeded} from '../shipping/useNeeded'
import {logShippingView, useShippingView} from '../shipping/shippingEvents'
import {openCentreCodeScanner, openOrderCodeScanner, openPointsMap} from './scanning'

/* What somebody at a station has to look for, before they scan it. */

type InstructionProps = {
  picture: string
  title: string
  text?: string
  /** Ends the way instead of going a step back. */
  onClose?: () => void
  children: ReactNode
}

/**
 * Lays out a picture, a heading and an optional text, with the children as buttons at the bottom.
 * `onClose` does two things at once: it replaces the back action and turns on the cross, so a page
 * without it keeps the screen's usual way back.
 */
const Instruction = ({picture, title, text, onClose, children}: InstructionProps) => (
  <Screen
    onBack={onClose}
    hasCross={!!onClose}
    bottom={<View style={styles.buttons}>{children}</View>}
    contentStyle={styles.page}
  >
    <Picture name={picture} height={200} />
    <Text role="heading" style={[titleTextStyle24(kitNavyText), styles.centred]}>
      {title}
    </Text>
    {!!text && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>}
  </Screen>
)

/**
 * Sends one tap to two services under different names: `button` completes the Firebase component
 * name, while `event` is the whole Amplitude event name. Nothing waits for the logging, so
 * navigation goes on at once.
 */
function report(button: string, event: string) {
  tagCourierButton(`nimExpEnv_boton_${button}`, {isShipping: true})
  void AmplitudService.logEvent(event)
}

/** Every parcel begins here. */
export function TotemInstructionsScreen() {
  useShippingView(275, 'instruccionTotem', 'Instrucción Tótem')
  // The empty dependency list makes this run once per mount. Resetting on each render would wipe
  // what later steps have put into the draft.
  useEffect(() => shipmentDraft().reset(), [])
  const showPoints = () => {
    report('verPuntosyEstaciones', 'seleccionVerPuntosYEDSEscanerBuzon')
    openPointsMap()
  }
  const goOn = () => {
    report('contInstruccionTotem', 'continuarEscanerBuzon')
    return openCentreCodeScanner()
  }
  return (
    <Instruction
      picture="nimbo_scanner.svg"
      title="Acércate al centro de envíos Nimbo Express y escanea el código"
      text="Con este código sabremos dónde dejarás tu envío"
    >
      <OrvelButton label="Ver puntos y estaciones" wide style={OrvelButtonStyle.outlined} onPressed={showPoints} />
      <OrvelButton label="Continuar" wide onPressed={goOn} />
    </Instruction>
  )
}

/**
 * The tiles only open their routes and log nothing; the choice is logged by the bag and package
 * pages when they mount.
 */
export function ShipmentKindChoiceScreen() {
  useShippingView(340, 'queQuieresHacer', 'Qué quieres hacer?')
  return (
    <Screen contentStyle={styles.choices}>
      <Text role="heading" style={[titleTextStyle24(kitNavyText), styles.question]}>
        ¿Qué quieres hacer?
      </Text>
      <Tile
        picture="nimbo_bag_scan.svg"
        title="Envío con bolsa Nimbo"
        text="Escoge una bolsa y escanea el código en la etiqueta."
        onPress={() => openRoute('/nimbo/bolsa')}
      />
      <Tile
        picture="nimbo_boxes.svg"
        title="Admisión de envíos"
        text="Para envíos ya emitidos, escanea la OS para su admisión en la estación."
        onPress={() => openRoute('/nimbo/admision')}
      />
    </Screen>
  )
}

/**
 * Called from mount effects, so a rerender of those pages does not count the choice again.
 */
const logKind = (nombre_cta: string) => void AmplitudService.logEvent('seleccionTipoEnvioNimbo', {nombre_cta})

export function BagInstructionsScreen() {
  // The origin must be in the draft before this page is of use, so opening the route directly is
  // not enough.
  useNeeded(!!shipmentDraft().origin)
  useShippingView(277, 'instruccionBolsa', 'Instrucción Bolsa')
  useEffect(() => logKind('Envío con bolsa nimbo'), [])
  const showRates = () => {
    report('verTamañosyTarifas', 'verTamañosYTarifasEscanerBolsa')
    openRoute('/nimbo/tarifas')
  }
  // Logs the tap and then the view of the scanner, both before the scanner opens.
  const goOn = () => {
    report('contInstruccionBolsa', 'continuarEscanerBolsa')
    logShippingView(278, 'scanBolsa', 'Escanner Bolsa')
    return openOrderCodeScanner()
  }
  return (
    <Instruction
      picture="nimbo_bag_scanner.svg"
      title="Escoge una bolsa Nimbo y escanea el código en la etiqueta"
      text="Si no encuentras una bolsa, pídele una al atendedor"
    >
      <OrvelButton label="Ver tamaños y tarifas" wide style={OrvelButtonStyle.outlined} onPressed={showRates} />
      <OrvelButton label="Continuar" wide onPressed={goOn} />
    </Instruction>
  )
}

/**
 * The way for shipments that already have an order number. It shares the order scanner with the
 * bag page but logs its view under "nimExpAutoAdm", the same funnel that `confirmSelfAdmission`
 * uses for the result.
 */
export function PackageInstructionsScreen() {
  useNeeded(!!shipmentDraft().origin)
  // View and choice share one effect, so each is sent once per mount and in this order.
  useEffect(() => {
    const name = 'Nimbo Express Auto Admisión - Instruccion paquete'
    courierLogScreenView(341, '/nimExpAutoAdm_instruccionPaquete', name, 'nimExpAutoAdm')
    logKind('Admisión de envíos')
  }, [])
  return (
    <Instruction picture="nimbo_boxes_scan.svg" title="Escanea el código OS en la etiqueta de tus paquetes">
      <OrvelButton label="Continuar" wide onPressed={openOrderCodeScanner} />
    </Instruction>
  )
}

/** For points where somebody takes the parcels. */
export const AttendantScreen = () => (
  <Instruction
    picture="nimboexpress_box"
    title="Tu OS debe ser admitida por un atendedor"
    text="Entrégaselo al encargado para la recepción."
    onClose={returnToCourierHome}
  >
    <OrvelButton label="Entendido" wide onPressed={returnToCourierHome} />
  </Instruction>
)

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 20},
  centred: {textAlign: 'center'},
  buttons: {rowGap: 12},
  choices: {rowGap: 12},
  question: {marginBottom: 12},
})
