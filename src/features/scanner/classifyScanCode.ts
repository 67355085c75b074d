/*
 * Sorts a code into a kind by trying a list of rules on its trimmed text, its first character and
 * its length. Order matters, because rules overlap: `412345` is `zumbra` by its length before the
 * rule for a leading 4 is reached.
 */
import type {ScanFlowKind} from '@/values/enumerations'

/**
 * `first` is in lower case, while `text` keeps its case, so the `includes` rules are
 * case-sensitive.
 */
type Text = {text: string; first: string; length: number}

/** The first matching rule decides. */
const rules: [ScanFlowKind, (code: Text) => boolean][] = [
  ['referral', ({text}) => text.includes('referidoscomr')],
  ['loginQr', ({text}) => text.includes('loginqr')],
  ['physicalCardQr', ({text}) => /^[\da-f]{16}$/i.test(text)],
  ['zumbra', ({first, length}) => length === 6 || (first === '0' && length === 8)],
  ['numerals', ({first, length}) => first === '1' && length === 8],
  ['zizudi', ({first, length}) => first === '3' && length === 8],
  ['island', ({first}) => first === '4'],
  ['prime', ({first, length}) => first === '5' && length === 8],
  ['ambrel', ({first, length}) => first === 'e' && length >= 9 && length <= 13],
  ['cardTransaction', ({first, length}) => first === '6' && length === 9],
  ['cashPaymentWithdrawal', ({first, length}) => first === 'd' && length === 8],
  ['nimboExpress', ({first, length}) => first === 'b' && length === 7],
  ['qrPayAndCharge', ({text}) => text.includes('billeteracobroqr')],
  [
    'fogonBurger',
    ({text, first, length}) => (text.includes('pago_qr') && text.includes('qr_id')) || (first === 'q' && length === 8),
  ],
]

/** Returns the kind of a code by its text. */
export function classifyScanCode(code: string): ScanFlowKind {
  // Surrounding spaces must not count: `  d1234567  ` has to be measured as 8 characters.
  const text = code.trim()
  const facts = {text, first: text.charAt(0).toLowerCase(), length: text.length}
  return rules.find(([, fits]) => fits(facts))?.[0] ?? 'unknown'
}

/** Minimum length of all codes. */
export const isAcceptableScanCode = (code: string) => code.length >= 6
