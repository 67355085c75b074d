import {openRoute} from '@/design/navigation'
import {handleLoginCode} from '@/features/account'
import {openCourierCentre} from '@/features/courier'
import {startChargeFromCode} from '@/features/ev'
import {fuelScans} from '@/features/fuel'
import {scanZumbraQr, startQrPayment} from '@/features/payments'
import {logScanResult, tellInvalidCode} from '@/features/scanner'
import {openStore, requireCard} from '@/features/store'
import {activatePhysicalCard, openInWallet} from '@/features/wallet'
import {firebaseGenericTag, walletLogScreenView} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {PendingWalletAction} from '@/session/links'
import type {ScanHandlers} from '@/session/scans'
import {openWalletService} from './openWalletService'

/** Returns the link inside a scanned link, if there is one. */
function innerParameter(code: string, name: string): string | null {
  const parametersOf = (link: string | null) => (link && URL.canParse(link) ? new URL(link).searchParams : undefined)
  return parametersOf(parametersOf(code)?.get('link') ?? null)?.get(name) ?? null
}

/** Users without a wallet read what they need it for. The action continues once they have opened one. */
function needWallet(purpose: string, open: () => void): unknown {
  if (userDataState.current.usuario.estadoBilletera !== 'none') return openInWallet(open)
  PendingWalletAction().hold(open)
  walletLogScreenView(205, '/oPay_CuentaNoInscrita', 'Orvel Pay - Home')
  return openRoute('/orvelpay/activar', {purpose})
}

/** The actions of all codes that home's scanner accepts. Each feature adds its own. */
export const scans: ScanHandlers = {
  ...fuelScans,

  referral(code) {
    openRoute('/redeem_manual', {codigo: code.split('referidoscomr').at(-1)})
    logScanResult('Referidos')
  },

  loginQr(code) {
    logScanResult('Login QR')
    return handleLoginCode(code)
  },

  /** The till of a store with a finished sale. */
  zizudi(codigo) {
    logScanResult('Zizudi')
    openRoute('/tindra/caja', {codigo, scannedAt: Date.now()})
  },

  /** A store in which customers scan the goods themselves. */
  async prime(codigo) {
    logScanResult('Scan and Go')
    if (!(await requireCard({isAtDoor: true}))) return undefined
    firebaseGenericTag('tindra_sg_inicio_escaner', {id_equipo: getDeviceId()})
    firebaseGenericTag('escanerTindraOk', {codigo_escaneado: codigo})
    return openStore(codigo, {origin: 'ESCANER'})
  },

  ambrel(codigo) {
    logScanResult('Ambrel')
    return startChargeFromCode(codigo)
  },

  /** A mailbox for sending and delivering parcels. */
  nimboExpress(vci) {
    logScanResult('Nimbo Express')
    return openCourierCentre(vci)
  },

  /** A card that has arrived by mail. */
  physicalCardQr(codigo) {
    logScanResult('Orvel Pay Tarjeta Fisica')
    return activatePhysicalCard(codigo)
  },

  zumbra(code) {
    logScanResult('Zumbra')
    return scanZumbraQr(code)
  },

  /** An online purchase that waits for the user's approval. */
  cardTransaction(codigo) {
    logScanResult('Orvel Pay Tarjerta Digital')
    return openWalletService(() => openRoute('/orvelpay/tarjetas/autorizar', {codigo}))
  },

  /** The till of a store, for cash. */
  cashPaymentWithdrawal(codigo) {
    logScanResult('Orvel Pay Abono y Retiro Efectivo')
    return needWallet('Para realizar un abono o retiro en efectivo', () =>
      openRoute('/orvelpay/efectivo/codigo', {codigo}),
    )
  },

  /** A charge of another user. */
  qrPayAndCharge(code) {
    logScanResult('Orvel Pay Pago QR')
    const mensajeId = /mensajeId=([^&]+)/.exec(code)?.[1]
    if (!mensajeId) return tellInvalidCode()
    return needWallet('Para pagar el cobro que escaneaste', () => openRoute('/orvelpay/pago-qr', {mensajeId}))
  },

  /** A sale of a partner's till. */
  fogonBurger(code) {
    logScanResult('Ruzuze Burger')
    const qrId = code.length === 8 ? code : innerParameter(code, 'qr_id')
    return qrId ? startQrPayment(qrId) : tellInvalidCode()
  },
}
