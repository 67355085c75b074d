import {moduleEndpoints} from '@/network/moduleEndpoints'
import type {PaymentType, UrlType} from '@/values/enumerations'
import type {EnrolmentEndings} from './endings'

type Addition = {
  kind: PaymentType
  name: string
  /** Name on the page of the user's cards. */
  shortName: string
  /** Texts at a partner's till. */
  atTills: {title: string; subtitle: string}
  /** Key of the response that contains the URL of the bank's page. */
  addressKey: string
  /** The bank's last pages. */
  endings: () => EnrolmentEndings
  /** The last page proves whether the method was added. Otherwise only the list of payment methods does. */
  isTold?: boolean
  choice: string
  event: string
  result: string
  tag: string
}

/** Payment methods that the user can add, with their texts and analytics events. */
export const additions: Record<UrlType, Addition> = {
  tbk: {
    kind: 'oneclick',
    name: 'Tarjeta débito, crédito y prepago',
    shortName: 'Tarjeta de Crédito y Débito',
    atTills: {title: 'Tarjeta débito, crédito y prepago', subtitle: 'Registra un método de pago rápidamente'},
    addressKey: 'transbankUrl',
    endings() {
      const {securityBase, sitesBase} = moduleEndpoints('prod').paymentMethods
      const under = (base: string, path: string) => new URL(base).pathname + path
      return {
        added: [
          under(securityBase, 'transbank/retorno'),
          under(securityBase, 'transbankrest/retorno'),
          under(sitesBase, 'zumbra/formadepago/fin'),
        ],
      }
    },
    choice: 'agregarTarjetaTBK',
    event: 'finInscripcionTarjetaTBK',
    result: 'respuesta_inscripcion_tarjeta_TBK',
    tag: 'inscripcion_tbk',
  },
  bes: {
    kind: 'bes',
    name: 'Cuenta Banco Estado',
    shortName: 'Cuenta Banco Estado',
    atTills: {title: 'Banco estado', subtitle: 'Registra tu cuenta banco estado'},
    addressKey: 'URLBes',
    endings: () => ({added: ['/fin_flujo1', '/fin_flujo2'], failed: ['/fin_flujo3']}),
    isTold: true,
    choice: 'agregarTarjetaBE',
    event: 'finInscripcionTarjetaBE',
    result: 'respuesta_inscripcion_tarjeta_BE',
    tag: 'inscripcion_bes',
  },
}

export const addableKinds = Object.keys(additions) as UrlType[]
