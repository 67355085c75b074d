import {openRoute} from '@/design/navigation'
import {handleLoginCode} from '@/features/account'
import {openCourierCentre} from '@/features/courier'
import {startChargeFromCode} from '@/features/ev'
import {fuelScans} from '@/features/fuel'
import {scanZumbraQr, startQrPayment} from '@/features/payments'
import {logScanResult} from '@/features/scanner'
import {openStore, requireCard} from '@/features/store'
import {activatePhysicalCard, openInWallet} from '@/features/wallet'
import {firebaseGenericTag, walletLogScreenView} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {userDataState} from '@/session/appState'
import {orvelPayRemoteSettings} from '@/session/remoteSettings'
import {PendingWalletAction} from '@/session/links'
import type {ScanHandlers} from '@/session/scans'

/** Codes may be links that carry another link. */
function innerParameter(code: string, name: string): string | null {
  const parametersOf = (link: string | null) => (link && URL.canParse(link) ? new URL(link).searchParams : undefined)
  return parametersOf(parametersOf(code)?.get('link') ?? null)?.get(name) ?? null
}

/** Who has no wallet hears what it is needed for; what they came for follows once they have opened one. */
function needWallet(purpose: string, open: () => void): unknown {
  if (userDataState.current.usuario.estadoBilletera !== 'none') return openInWallet(open)
  PendingWalletAction().hold(open)
  walletLogScreenView(205, '/oPay_CuentaNoInscrita', 'Orvel Pay - Home')
  return openRoute('/orvelpay/activar', {purpose})
}

/** What the home scanner's codes open. Every feature adds its own. */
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

  /** A store's till that has closed a sale. */
  zizudi(codigo) {
    logScanResult('Zizudi')
    openRoute('/tindra/caja', {codigo})
  },

  /** A store where the person takes the goods off the shelf themselves. */
  async prime(codigo) {
    logScanResult('Scan and Go')
    if (!(await requireCard({isAtDoor: true}))) return
    void openStore(codigo, {origin: 'ESCANER'})
    firebaseGenericTag('tindra_sg_inicio_escaner', {id_equipo: getDeviceId()})
    firebaseGenericTag('escanerTindraOk', {codigo_escaneado: codigo})
  },

  ambrel(codigo) {
    logScanResult('Ambrel')
    return startChargeFromCode(codigo)
  },

  /** A mailbox where parcels are sent and handed in. */
  nimboExpress(vci) {
    logScanResult('Nimbo Express')
    return openCourierCentre(vci)
  },

  /** A card that has come by mail. */
  physicalCardQr(codigo) {
    logScanResult('Orvel Pay Tarjeta Fisica')
    return activatePhysicalCard(codigo)
  },

  zumbra(code) {
    logScanResult('Zumbra')
    return scanZumbraQr(code)
  },

  /** An online purchase that waits for the person's word. */
  cardTransaction(codigo) {
    logScanResult('Orvel Pay Tarjerta Digital')
    if (!orvelPayRemoteSettings.nationalPayments) return
    return openInWallet(() => openRoute('/orvelpay/tarjetas/autorizar', {codigo}))
  },

  /** A store's till, for cash. */
  cashPaymentWithdrawal(codigo) {
    logScanResult('Orvel Pay Abono y Retiro Efectivo')
    return needWallet('Para realizar un abono o retiro en efectivo', () =>
      openRoute('/orvelpay/efectivo/codigo', {codigo}),
    )
  },

  /** What somebody asks to be paid. */
  qrPayAndCharge(code) {
    logScanResult('Orvel Pay Pago QR')
    const mensajeId = /mensajeId=([^&]+)/.exec(code)?.[1]
    if (!mensajeId) return log.debug('[qrPayAndCharge] no charge')
    return needWallet('Para pagar el cobro que escaneaste', () => openRoute('/orvelpay/pago-qr', {mensajeId}))
  },

  /** What a partner's till wants to be paid. */
  fogonBurger(code) {
    logScanResult('Ruzuze Burger')
    const qrId = code.length === 8 ? code : innerParameter(code, 'qr_id')
    return qrId ? startQrPayment(qrId) : log.debug('[fogonBurger] no sale')
  },
}
