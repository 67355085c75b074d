import type {Entry} from './draw'

/** Paying bills. */
export const pictures: Record<string, Entry> = {
  id_card_header: 'scene id',
  welcome_landscape: 'scene receipt phone',
  company_placeholder: 'receipt-text silver',
  apps: 'layout-grid',
  tagtotal: 'object road',
  activate_orvelpay_landscape: 'scene phone wallet plus',
  empty_account: 'scene receipt',
  service_error_landscape: 'scene laptop cross',
  icon_producto: 'receipt-text blue on ice tile',
  payment_status_icon: 'object receipt',
  card_landscape: 'scene card plus',
  discount_icon: 'badge-percent green',
  not_found_account_icon: 'scene receipt glass',
  new_rut_landscape: 'scene id glass',
  successful_search: 'scene road glass check',
}
