import {makeAutoObservable} from 'mobx'
import {userDataState} from '../../../session/appState'
import type {PaymentForm} from '../../../session/userData'
import type {Mode} from '../../../values/enumerations'
import {deletePaymentMethod} from './paymentMethodChanges'

/** Taking a card away needs three taps: "Editar", the row's minus, and "Eliminar". */
export class MethodListEditor {
  mode: Mode = 'select'
  private markedId = ''

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  /** The latest favourite first. */
  get methods(): PaymentForm[] {
    return [...userDataState.current.formasDePago].sort((one, other) => other.favorita.localeCompare(one.favorita))
  }

  /** The wallet is closed in its own settings. */
  canRemove({TipoFormaPago}: PaymentForm): boolean {
    return TipoFormaPago !== 'wallet'
  }

  isMarked({CodigoFormaPago}: PaymentForm): boolean {
    return this.mode === 'delete' && CodigoFormaPago === this.markedId
  }

  toggleEditMode() {
    this.mode = this.mode === 'select' ? 'edit' : 'select'
  }

  markForRemoval({CodigoFormaPago}: PaymentForm) {
    this.mode = 'delete'
    this.markedId = CodigoFormaPago
  }

  async confirmRemoval() {
    const marked = this.methods.find(this.isMarked)
    this.mode = 'select'
    if (marked) await deletePaymentMethod(marked)
  }
}
