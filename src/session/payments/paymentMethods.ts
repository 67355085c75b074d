import {byCode, PaymentType} from '../../values/enumerations'
import {list, record, text, type Reader} from '../../values/records'

/** A way to pay that the person has enrolled. */
export type PaymentMethod = {
  code: string
  kind: PaymentType
  name: string
  lastDigits: string
  /** When it was last made the favourite, in a form that sorts by time. */
  favouriteSince: string
  /** Of the wallet: the state of its account. */
  description: string
}

const wireMethod = record({
  CodigoFormaPago: text,
  TipoFormaPago: text,
  descripcion_3: text,
  descripcion_2: text,
  favorita: text,
  descripcion_1: text,
})

export const readPaymentMethod: Reader<PaymentMethod> = (value, at) => {
  const wire = wireMethod(value, at)
  return {
    code: wire.CodigoFormaPago,
    kind: byCode(PaymentType, wire.TipoFormaPago, 'unknown'),
    name: wire.descripcion_3,
    lastDigits: wire.descripcion_2,
    favouriteSince: wire.favorita,
    description: wire.descripcion_1,
  }
}

export const readPaymentMethods = list(readPaymentMethod)

/** Says in an order with what it is paid. */
export const wireMethodOf = ({code, kind}: Pick<PaymentMethod, 'code' | 'kind'>) => ({
  idFormaPago: code,
  tipoFormaPago: PaymentType[kind],
})

export const walletMethod = (methods: readonly PaymentMethod[]) => methods.find(({kind}) => kind === 'wallet')
