import type {PaymentMethod} from '@/session/payments/paymentMethods'

const brands: Record<string, string | undefined> = {
  visa: 'card_visa_enabled.svg',
  mastercard: 'card_mastercard_enabled.svg',
  master_card: 'card_mastercard_enabled.svg',
  maste: 'card_mastercard_enabled.svg',
  americanexpress: 'card_americanexpress_enabled.svg',
  american_express: 'card_americanexpress_enabled.svg',
  redcompra: 'debit_card_enabled.svg',
  prepago: 'prepaid_card_enabled.svg',
}

/** Tells one card from another by its brand or kind; the state bank's account can't fill a wallet. */
export const cardPictureOf = ({kind, name}: PaymentMethod): string =>
  kind === 'bes' ? 'banco_estado_card_disabled.svg' : (brands[name.toLowerCase()] ?? 'card_cc_disabled.svg')
