/*
 * Draws the pages that lead a user up to a scan, and reports page views and button presses to
 * analytics. The totem page starts a new flow on the shipment draft and leads to the mailbox scan,
 * which starts the draft at the scanned place and opens the choice page or the bag page. The three
 * later pages call useNeeded with whether the draft has an origin, so they rely on the mailbox
 * scan having come first. The bag page and the parcel page end in the same order scanner, but the
 * parcel page passes its own scanner options.
 */
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {Tile} from '@/design/Tile'
import {useNeeded} from '@/design/useNeeded'
import {AmplitudService, courierLogScreenView} from '@/platform/analytics'
import {useFlow, useNewFlow} from '@/session/useFlow'
import {tagCourierButton} from '../courierEvents'
import {labelScanner} from '../scanners'
import {shipmentDraft} from '../shipping/ShipmentDraft'
import {logShippingView, useShippingView} from '../shippingEvents'
import {openCentreCodeScanner, openOrderCodeScanner, openPointsMap} from './scanning'

/* Pages that show the user what to scan at a station. */

function report(button: string, event: string) {
  // One press is reported under two names: `button` completes the tag and `event` is logged as
  // given. So 'contInstruccionTotem' is tagged as nimExpEnv_boton_contInstruccionTotem and logged
  // as continuarEscanerBuzon.
  tagCourierButton(`nimExpEnv_boton_${button}`, {isShipping: true})
  AmplitudService.logEvent(event)
}

/** The first page for a new parcel. */
export function TotemInstructionsScreen() {
  useShippingView(275, 'instruccionTotem', 'Instrucción Tótem')
  // The later pages read this same draft through useFlow, and openCentreCodeScanner fills it by
  // default, so all of them must name shipmentDraft.
  useNewFlow(shipmentDraft)
  const showPoints = () => {
    report('verPuntosyEstaciones', 'seleccionVerPuntosYEDSEscanerBuzon')
    openPointsMap()
  }
  const goOn = () => {
    report('contInstruccionTotem', 'continuarEscanerBuzon')
    // The returned promise lasts until the scan and any dialog after it are over.
    return openCentreCodeScanner()
  }
  return (
    <PicturePage
      hasBack
      picture="nimbo_scanner.svg"
      title="Acércate al centro de envíos Nimbo Express y escanea el código"
      text="Con este código sabremos dónde dejarás tu envío"
      bottom={
        <>
          <OrvelButton label="Ver puntos y estaciones" wide style={OrvelButtonStyle.outlined} onPressed={showPoints} />
          <OrvelButton label="Continuar" wide onPressed={goOn} />
        </>
      }
    />
  )
}

/**
 * Opened after the mailbox scan when the place has tipoOrigen 'AUTOSERVICIO'; other places go
 * straight to the bag page.
 */
export function ShipmentKindChoiceScreen() {
  useNeeded(!!useFlow(shipmentDraft).origin)
  useShippingView(340, 'queQuieresHacer', 'Qué quieres hacer?')
  return (
    <Screen contentStyle={styles.choices}>
      <Heading size={24} style={styles.question}>
        ¿Qué quieres hacer?
      </Heading>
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
 * The parameter name doubles as the property key of the event, so renaming it would change what is
 * logged.
 */
const logKind = (nombre_cta: string) => AmplitudService.logEvent('seleccionTipoEnvioNimbo', {nombre_cta})

export function BagInstructionsScreen() {
  useNeeded(!!useFlow(shipmentDraft).origin)
  useShippingView(277, 'instruccionBolsa', 'Instrucción Bolsa')
  // Sent when the page appears, not by the tile, so a user who comes here straight from the
  // mailbox scan is counted too.
  useEffect(() => logKind('Envío con bolsa nimbo'), [])
  const showRates = () => {
    report('verTamañosyTarifas', 'verTamañosYTarifasEscanerBolsa')
    openRoute('/nimbo/tarifas')
  }
  const goOn = () => {
    report('contInstruccionBolsa', 'continuarEscanerBolsa')
    // openOrderCodeScanner also serves paid parcels and repeated scans, so the view of the bag
    // scanner is logged here, once for each press.
    logShippingView(278, 'scanBolsa', 'Escanner Bolsa')
    return openOrderCodeScanner()
  }
  return (
    <PicturePage
      hasBack
      picture="nimbo_bag_scanner.svg"
      title="Escoge una bolsa Nimbo y escanea el código en la etiqueta"
      text="Si no encuentras una bolsa, pídele una al atendedor"
      bottom={
        <>
          <OrvelButton label="Ver tamaños y tarifas" wide style={OrvelButtonStyle.outlined} onPressed={showRates} />
          <OrvelButton label="Continuar" wide onPressed={goOn} />
        </>
      }
    />
  )
}

export function PackageInstructionsScreen() {
  useNeeded(!!useFlow(shipmentDraft).origin)
  // The empty dependency list sends both events when the page appears and not again on later
  // renders.
  useEffect(() => {
    const name = 'Nimbo Express Auto Admisión - Instruccion paquete'
    courierLogScreenView(341, '/nimExpAutoAdm_instruccionPaquete', name, 'nimExpAutoAdm')
    logKind('Admisión de envíos')
  }, [])
  // labelScanner replaces the default orderScanner, and it is kept when the scan is repeated after
  // an error.
  return (
    <PicturePage
      hasBack
      picture="nimbo_boxes_scan.svg"
      title="Escanea el código OS en la etiqueta de tus paquetes"
      bottom={<OrvelButton label="Continuar" wide onPressed={() => openOrderCodeScanner(labelScanner)} />}
    />
  )
}

const styles = StyleSheet.create({
  choices: {rowGap: 12},
  question: {marginBottom: 12},
})
