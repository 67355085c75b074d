import {makeAutoObservable} from 'mobx'
import {latestFavouriteFirst} from '@/session/paymentMethods/paymentSelection'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {Mode} from '@/values/enumerations'
import {deletePaymentMethod} from './paymentMethodChanges'

/** State of the editable list. Removing a card needs three taps: "Editar", the row's minus, and "Eliminar". */
export class MethodListEditor {
  mode: Mode = 'select'
  private markedId = ''

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** The latest favourite first. */
  get methods(): PaymentMethod[] {
    return latestFavouriteFirst()
  }

  /** The wallet can only be closed in its own settings. */
  canRemove({kind}: PaymentMethod): boolean {
    return kind !== 'wallet'
  }

  isMarked({code}: PaymentMethod): boolean {
    return this.mode === 'delete' && code === this.markedId
  }

  toggleEditMode() {
    this.mode = this.mode === 'select' ? 'edit' : 'select'
  }

  markForRemoval({code}: PaymentMethod) {
    this.mode = 'delete'
    this.markedId = code
  }

  async confirmRemoval() {
    const marked = this.methods.find(this.isMarked)
    this.mode = 'select'
    if (marked) await deletePaymentMethod(marked)
  }
}
