import {makeAutoObservable, runInAction} from 'mobx'
import {pay} from '@/session/payments/payment'
import {fetchUserRecord} from '@/session/userRecord'
import type {Exchange} from '@/values/enumerations'
import type {CatalogProduct} from '../catalogue/catalogueApi'
import {logRedemptionEnd} from '../catalogue/catalogueEvents'
import {loyaltyCatalogue} from '../catalogue/LoyaltyCatalogController'
import {redemptionAdapter} from './redemptionAdapter'

/** The redemption of one product for points. */
export class Redemption {
  status: Exchange | 'asking' | 'unclear' = 'asking'
  /** The back end's reason for a refusal, or what it said last. */
  message = ''

  constructor(private product: CatalogProduct) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  async run() {
    this.status = 'loading'
    this.message = ''
    const {codigoProducto, versionProducto, tituloProducto, precioProducto} = this.product
    const outcome = await pay(redemptionAdapter, {
      what: `canje:${codigoProducto}`,
      id: '',
      order: {codigoProducto, versionProducto},
      total: precioProducto,
      words: tituloProducto,
      price: 'fixed',
    })
    const isPaid = outcome.kind === 'paid'
    if (isPaid || outcome.kind === 'refused') logRedemptionEnd(this.product, isPaid)
    runInAction(() => {
      if (outcome.kind === 'refused') Object.assign(this, outcome.refusal)
      else if (isPaid) this.status = 'ready'
      else if (outcome.kind === 'running') Object.assign(this, {status: 'unclear', message: outcome.message ?? ''})
      else this.status = 'asking'
    })
    // Runs after a refusal, too, because outdated data may have caused it: the balance, products, coupons or the
    // programme.
    await Promise.all([loyaltyCatalogue().catalogue.load(), fetchUserRecord()])
  }
}
