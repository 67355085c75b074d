import {handleLoginCode} from '../features/account'
import {fuelScans} from '../features/fuel'
import {openWhenBuilt} from '../features/home'
import {scanZumbraQr, startQrPayment} from '../features/payments'
import {logScanResult, type scanHandlers} from '../features/scanner'
import {openInWallet} from '../features/wallet'
import {walletLogScreenView} from '../platform/analytics'
import {log} from '../platform/log'
import {userDataState} from '../session/appState'
import {orvelPayRemoteSettings} from '../session/remoteSettings'

/** Codes may be links that carry another link. */
function innerParameter(code: string, name: string): string | null {
  const parametersOf = (link: string | null) => (link && URL.canParse(link) ? new URL(link).searchParams : undefined)
  return parametersOf(parametersOf(code)?.get('link') ?? null)?.get(name) ?? null
}

const openWalletFlow = (route: `/orvelpay/${string}`, service: string, params: object) =>
  openInWallet(() => openWhenBuilt(route, service, {params}))

/** What the home scanner's codes open. Every feature adds its own. */
export const scans: typeof scanHandlers = {
  ...fuelScans,

  referral(code) {
    openWhenBuilt('/redeem_manual', 'Invita y gana', {params: {codigo: code.split('referidoscomr').at(-1)}})
    void logScanResult('Referidos')
  },

  loginQr(code) {
    void logScanResult('Login QR')
    return handleLoginCode(code)
  },

  /** A card that has come by mail. */
  physicalCardQr(codigo) {
    void logScanResult('Orvel Pay Tarjeta Fisica')
    return openWalletFlow('/orvelpay/tarjetas/activar', 'Activa tu tarjeta física', {codigo})
  },

  zumbra(code) {
    void logScanResult('Zumbra')
    return scanZumbraQr(code)
  },

  /** An online purchase that waits for the person's word. */
  cardTransaction(codigo) {
    void logScanResult('Orvel Pay Tarjerta Digital')
    if (!orvelPayRemoteSettings.nationalPayments) return
    return openWalletFlow('/orvelpay/tarjetas/autorizar', 'Autorizar transacción', {codigo})
  },

  /** A store's till, for cash. */
  cashPaymentWithdrawal(codigo) {
    void logScanResult('Orvel Pay Abono y Retiro Efectivo')
    const hasWallet = userDataState.current.usuario.estadoBilletera !== 0
    if (!hasWallet) walletLogScreenView(205, '/oPay_CuentaNoInscrita', 'Orvel Pay - Home')
    return openWalletFlow('/orvelpay/efectivo/codigo', 'Abona en efectivo', {codigo})
  },

  /** What somebody asks to be paid. */
  qrPayAndCharge(code) {
    void logScanResult('Orvel Pay Pago QR')
    const mensajeId = /mensajeId=([^&]+)/.exec(code)?.[1]
    if (!mensajeId) return log.debug('[qrPayAndCharge] no charge')
    return openWalletFlow('/orvelpay/pago-qr', 'Pagar un cobro', {mensajeId})
  },

  /** What a partner's till wants to be paid. */
  fogonBurger(code) {
    void logScanResult('Ruzuze Burger')
    const qrId = code.length === 8 ? code.toLowerCase() : innerParameter(code, 'qr_id')
    return qrId ? startQrPayment(qrId) : log.debug('[fogonBurger] no sale')
  },
}
