/*
 * Turns scanned codes into the next page, with one path for the code of a mailbox and one for a
 * bag or a paid parcel. Each path waits for the scanner, looks the code up, and then either hands
 * the result to the shipment draft and opens a page, or shows a dialog that can lead back to the
 * scanner. The mailbox path has to come first, because the other one reads the draft's origin for
 * its events and for its choice of page. Scanner and lookup call each other in a loop that carries
 * the same draft function or scanner options along.
 */
import {showConfirm} from '@/design/dialogs'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {reasonOf, resultOf} from '@/network/operation'
import {AmplitudService, courierLogScreenView} from '@/platform/analytics'
import {log} from '@/platform/log'
import {scanCode, type ScannerOptions} from '@/features/scanner'
import {fetchScannedOrder, type ScannedOrder} from '../admission/admissionApi'
import {noAnswer} from '../courierApi'
import {tagCourierLaunch} from '../courierEvents'
import {openWhatsAppHelp} from '../courierPages'
import {lookupScannedCode} from '../points/pointsApi'
import {centreScanner, orderScanner, problem} from '../scanners'
import {shipmentDraft, type ShipmentDraft} from '../shipping/ShipmentDraft'

/** Scans the code of a mailbox. */
export async function openCentreCodeScanner(draft: () => ShipmentDraft = shipmentDraft): Promise<void> {
  const code = await scanCode(centreScanner)
  // Without a code the flow ends here, with no message and no event.
  if (code) await onReadOrEnterCodeFunction(code, draft)
}

/** Starts at a mailbox whose code was scanned before the courier was open. */
export function enterByCode(code: string): Promise<void> {
  tagCourierLaunch()
  // `begin` is handed over uncalled. It runs at draft() once a place is found, so a refused code
  // never reaches it.
  return onReadOrEnterCodeFunction(code, shipmentDraft.begin)
}

/** Codes of refusals that lead to the map, because another mailbox has to be used. */
const elsewhere = [2, 3, 4, 6]

/** Opens what can be done at the mailbox with this code. */
async function onReadOrEnterCodeFunction(value: string, draft: () => ShipmentDraft): Promise<void> {
  // 'ab12' is looked up as 'AB12'. The order path below sends its code unchanged.
  const code = value.toUpperCase()
  log.debug(`[onReadOrEnterCodeFunction] value-> ${code}`)
  const fetched = await fetchOnPage(() => lookupScannedCode(code), 'Nimbo Express')
  if (!fetched) return
  const {answer} = fetched
  const report = (respuesta_escaner: string) =>
    AmplitudService.logEvent('respuestaEscanerTotemNimbo', {respuesta_escaner})
  // The empty object covers an answer without a result: both names are then undefined and the code
  // goes on to the error dialog.
  const {place, refusal} = resultOf(answer) ?? {}
  if (place) {
    // The draft has to start at the place before the route opens, because both target pages check
    // for its origin.
    draft().startAt(place)
    report('OK')
    return openRoute(place.tipoOrigen === 'AUTOSERVICIO' ? '/nimbo/opciones' : '/nimbo/bolsa')
  }
  // Each default fills in for an undefined field only. A 'lost' answer without a refusal gets the
  // text of reasonOf, the description noAnswer and code 0, while an empty message passes through
  // and is replaced by the `||` fallbacks below.
  const {
    message = reasonOf(answer),
    message_description = answer.kind === 'lost' ? noAnswer : '',
    response_code = 0,
  } = refusal ?? {}
  report(message || 'Error al escanear el buzón')
  log.debug('[onReadOrEnterCodeFunction] => error: ', message_description)
  // Code 3 offers the map. The default 0 is not in the list, so a failure without a refusal offers
  // another scan.
  const leadsToMap = elsewhere.includes(response_code)
  const choice = await showConfirm({
    title: message || problem,
    message: message_description,
    primaryLabel: leadsToMap ? 'Ir a mapa' : 'Entendido',
  })
  // Closing the dialog without a choice ends the flow; 'Entendido' scans again with the same draft
  // function.
  if (!choice) return
  if (leadsToMap) openPointsMap()
  else await openCentreCodeScanner(draft)
}

/**
 * Logs the view itself, so the button on the totem page and the refusal dialog are both counted.
 */
export function openPointsMap(): void {
  courierLogScreenView(294, '/nimExp_mapaNimbo', 'Nimbo Express - Mapa subhome', 'nimExp')
  openRoute('/nimbo/puntos')
}

/** Scans the code of a bag, which starts a new parcel, or of a paid parcel. */
export async function openOrderCodeScanner(scanner = orderScanner): Promise<void> {
  // Sent again for a repeated scan, since the error dialog comes back through this function.
  AmplitudService.logEvent('continuarConEscanerOSAutoadmision')
  const code = await scanCode(scanner)
  if (code) await onReadOrEnterBagCodeFunction(code, scanner)
}

async function onReadOrEnterBagCodeFunction(os: string, scanner: ScannerOptions): Promise<void> {
  log.debug(`[onReadOrEnterBagCodeFunction] value-> ${os}`)
  const fetched = await fetchOnPage(() => fetchScannedOrder(os), 'Nimbo Express')
  if (!fetched) return
  const {answer} = fetched
  const punto_nimbo = shipmentDraft().origin?.idNimbo ?? ''
  const report = (respuesta_escaner: string, more: object = {}) =>
    AmplitudService.logEvent('respuestaEscanerBolsa', {respuesta_escaner, os, ...more, punto_nimbo})
  if (answer.kind === 'bag') {
    shipmentDraft().takeBag(answer.bag)
    openRoute('/nimbo/envio/remitente')
    return report('OK', {exit_code: 'S010'})
  }
  if (answer.kind === 'order') {
    // A paid order is reported twice: in this event of its own, and in the general one with
    // exit_code S020, where a bag has S010.
    AmplitudService.logEvent('respuestaEscanerOSAutoadmision', {respuesta_escaneo_bolsa: 'OK', os, punto_nimbo})
    startSelfAdmissionCart(answer.order)
    return report('OK', {exit_code: 'S020'})
  }
  const {code, title, text} = answer
  report(title || 'Error al escanear la bolsa')
  log.debug('[onReadOrEnterBagCodeFunction] => error: ', text)
  // With U414 the primary button opens WhatsApp and the secondary one scans again. With other
  // codes the single button scans again.
  const needsHelp = code === 'U414'
  const choice = await showConfirm({
    title: title || problem,
    message: text,
    primaryLabel: needsHelp ? 'Ir a WhatsApp' : 'Entendido',
    secondaryLabel: needsHelp ? 'Agregar otra OS' : undefined,
  })
  if (needsHelp && choice === 'primary') return openWhatsAppHelp()
  if (choice) await openOrderCodeScanner(scanner)
}

/**
 * The admission is started before its page opens. A draft without an origin goes to
 * '/nimbo/admision/atendedor', because undefined is not 'AUTOSERVICIO'.
 */
function startSelfAdmissionCart(order: ScannedOrder) {
  const {origin, admission} = shipmentDraft()
  admission.start(order, origin?.idNimbo ?? '')
  openRoute(origin?.tipoOrigen === 'AUTOSERVICIO' ? '/nimbo/admision/carrito' : '/nimbo/admision/atendedor')
}
