import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'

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

/**
 * Returns the picture for the brand or kind of a card. An account of the state bank looks disabled, because it can't
 * top up the wallet.
 */
export const cardPictureOf = ({kind, name}: PaymentMethod): string =>
  kind === 'bes' ? 'banco_estado_card_disabled.svg' : (brands[name.toLowerCase()] ?? 'card_cc_disabled.svg')
