/*
 * Chooses the title, the optional notice and the side to hide for the general receipt of a
 * movement. Internal transfers with a sign are settled first, then movements whose direction
 * cannot be told get a neutral title. The rest are looked up by type and subtype, with a title by
 * type as the fallback.
 */
import type {WalletMovement} from '../walletData'

/** Texts of the general receipt for one kind of movement. */
type ReceiptTexts = {
  title: string
  notice?: string
  /** The side to leave out, because it means nothing to the user. */
  hides?: 'from' | 'to'
}

const credited = 'El equipo de Orvel Pay abonó dinero a tu cuenta por regularización.'
const discounted = 'Se descontó dinero de tu cuenta por regularización.'
const withdrawn = 'Tu solicitud de retiro se realizó con éxito y el dinero fue descontado de tu cuenta.'

const correctionIn: ReceiptTexts = {title: 'Abono por regularización', notice: credited, hides: 'from'}
const correctionOut: ReceiptTexts = {title: 'Retiro por regularización', notice: discounted, hides: 'to'}
const withdrawal: ReceiptTexts = {title: 'Retiro realizado', notice: withdrawn}

/**
 * Keys join type and subtype with an underscore. Combinations without an entry are normal and get
 * the general title.
 */
const special: Record<string, ReceiptTexts | undefined> = {
  ABONOS_REGULARIZACION: correctionIn,
  ABONOS_DESCONOCIMIENTO: correctionIn,
  RETIROS_RETIRO_CADUCIDAD: correctionOut,
  RETIROS_RETIRO_AMLFRAUDE: correctionOut,
  RETIROS_REGULARIZACION: correctionOut,
  RETIROS_RETIRO_TRANSFERENCIA: withdrawal,
  RETIROS_RETIRO_VALEVISTA: {...withdrawal, hides: 'to'},
  RETIROS_PAGO: {title: 'Monto pagado'},
}

export function receiptTextsOf({transaccionTipo, transaccionSubTipo, signoMovimiento}: WalletMovement): ReceiptTexts {
  // An internal transfer without a sign, empty or undefined, passes on to the neutral title below.
  if (transaccionTipo === 'TRANSFERENCIASINTERNAS' && signoMovimiento) {
    return {title: signoMovimiento === 'CREDITO' ? 'Pago recibido' : 'Pago realizado'}
  }
  const isUnclear =
    transaccionTipo === 'TRANSFERENCIASINTERNAS' ||
    (transaccionTipo === undefined && signoMovimiento !== 'CREDITO') ||
    // Without a subtype, this can be a withdrawal, a payment or a correction.
    (transaccionTipo === 'RETIROS' && transaccionSubTipo === undefined)
  if (isUnclear) return {title: 'Movimiento realizado'}
  const title = transaccionTipo === 'RETIROS' ? 'Monto retirado' : 'Monto abonado'
  // RETIROS with PAGO finds "Monto pagado"; RETIROS with OTRO has no entry and gets "Monto
  // retirado". An unknown type such as NUEVO counts as money received.
  return special[`${transaccionTipo}_${transaccionSubTipo}`] ?? {title}
}
