import {accepted, result} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import {day} from '../server/dates'
import {link} from '../server/links'
import {destinations} from './destinations'
import {transferTo, type Recipient} from './transfers'

declare module '../server/users' {
  interface User {
    remittances: {hasAcceptedTerms: boolean; recipients: Recipient[]; transfers: ReturnType<typeof transferTo>[]}
  }
}

export default {
  channels: {
    'telefono/personas/pagoserviciosinput': {
      remesas_ingreso_get: tellTerms,
      remesas_destinatarios_get: ({user}) =>
        result(user.remittances.recipients.filter(({estado}) => estado === 'ACTIVO')),
      remesas_modalidades_get: () => result({modalidades: destinations}),
      remesas_transacciones_get: ({user}) => result({item: user.remittances.transfers}),
    },
  },
  newUser: () => ({remittances: {hasAcceptedTerms: false, recipients: [], transfers: []}}),
  seed({people, clock}) {
    const rosa: Recipient = {
      pais_destino_modalidad_destino_moneda_destino: 'PER_BANK_ACCOUNT_PEN',
      destinatario_id: 'destinatario-rosa',
      nombre_destinatario: 'Rosa',
      apellido_destinatario: 'Quispe',
      moneda_destino: 'PEN',
      modalidad_destinatario: 'BANK_ACCOUNT',
      datos_formulario: {
        personales: [
          {key: 'Cdtr.StrdNm.FirstNm', value: 'Rosa'},
          {key: 'Cdtr.StrdNm.LastNm', value: 'Quispe'},
          {key: 'Cdtr.Id.PrvtId.Othr.Id', value: '40556677'},
        ],
        direccion: [{key: 'Cdtr.PstlAdr.TwnNm', value: 'Arequipa'}],
        bancario: [
          {key: 'CdtrAgt.FinInstnId.ClrSysMmbId.MmbId', value: '002'},
          {key: 'CdtrAcct.Id.Othr.Id', value: '19112345678'},
        ],
      },
      estado: 'ACTIVO',
    }
    people.ana.remittances = {
      hasAcceptedTerms: true,
      recipients: [rosa],
      transfers: [transferTo(rosa, {id: 'remesa-1', pesos: 50_000, at: clock.now() - 3 * day})],
    }
  },
} satisfies Feature

/** 200: the terms have been accepted; 201: they are still to be. */
function tellTerms({user}: UserCall) {
  return accepted({
    status_code: user.remittances.hasAcceptedTerms ? '200' : '201',
    data: {
      tyc_remitee: link('/resources/terminos/remitee.html'),
      tyc_orvel: link('/resources/terminos/remesas.html'),
      pp_remitee: link('/resources/terminos/privacidad-remitee.html'),
      version_tyc_remesas_remitee: 1,
      version_tyc_remesas_orvel: 1,
      version_pp_remesas_remitee: 1,
    },
  })
}
