import {moduleEndpoints} from '@/network/moduleEndpoints'
import type {UrlType} from '@/values/enumerations'

export type EnrolmentEnding = 'added' | 'failed'

/** The pages on which the bank's part is over, by the end of their paths. */
export type EnrolmentEndings = Partial<Record<EnrolmentEnding, string[]>>

export function endingsOf(kind: UrlType): EnrolmentEndings {
  if (kind === 'bes') return {added: ['/fin_flujo1', '/fin_flujo2'], failed: ['/fin_flujo3']}
  const {securityBase, sitesBase} = moduleEndpoints('prod').paymentMethods
  // They do not tell whether the card was taken: only the list of ways to pay does.
  const under = (base: string, path: string) => new URL(base).pathname + path
  return {
    added: [
      under(securityBase, 'transbank/retorno'),
      under(securityBase, 'transbankrest/retorno'),
      under(sitesBase, 'zumbra/formadepago/fin'),
    ],
  }
}

export function endingOf(address: string, endings: EnrolmentEndings): EnrolmentEnding | undefined {
  const path = URL.canParse(address) ? new URL(address).pathname.trim() : ''
  return (['added', 'failed'] as const).find(ending => endings[ending]?.some(end => path.endsWith(end)))
}
