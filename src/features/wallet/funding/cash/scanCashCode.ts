import {openRoute} from '@/design/navigation'
import {scanCode} from '@/features/scanner'
import type {CashType} from './cashApi'

/** Scans the code on a store's till, and opens its cash operation. */
export async function scanCashCode(type: CashType): Promise<void> {
  const codigo = await scanCode({
    validator: code => /^d.{7}$/.test(code),
    showManualEntry: true,
    maxCodeLength: 9,
    instructionText: 'Escanea el código QR que te muestra la caja',
  })
  if (codigo) openRoute('/orvelpay/efectivo/codigo', {codigo, type})
}
