/*
 * Registers the remittance operations with the server and holds the handlers for the terms and the
 * flags. Requests on the channel are dispatched by operation name to the handlers of this folder,
 * which share the state kept under user.remittances. That state starts empty for a new user, and
 * the seed then fills it for one customer.
 */
import {whole} from '@/values/records'
import {accepted, refused, Reply, result} from '../server/answers'
import type {Call, Feature, UserCall} from '../server/feature'
import {link} from '../server/links'
import {destinations} from './destinations'
import {drawFlag} from './flags'
import {simulate, type Quote} from './quotes'
import {createRecipient, deleteRecipient, editRecipient, listRecipients, type Recipient} from './recipients'
import {recipientsOfAna, transfersOfAna} from './seed'
import {
  chooseOutcome,
  listTransfers,
  startPayment,
  getPayment,
  type RemittancePayment,
  type Transfer,
} from './transfers'

/**
 * Adds this feature's state to the shared User type by declaration merging, so handlers can use
 * user.remittances without a cast.
 */
declare module '../server/users' {
  interface User {
    remittances: {
      hasAcceptedTerms: boolean
      recipients: Recipient[]
      quotes: Quote[]
      /** Payments with their results, by transaction id. */
      payments: Map<string, RemittancePayment>
      /** Newest first. */
      transfers: Transfer[]
    }
  }
}

export default {
  open: {'GET resources banderas/:country': sendFlag, 'POST local remittance': chooseOutcome},
  channels: {
    'telefono/personas/pagoserviciosinput': {
      remesas_ingreso_get: getTerms,
      remesas_ingreso_post: acceptTerms,
      // Sends the whole catalogue, including destinations marked ELIMINADA; their estado goes
      // along.
      remesas_modalidades_get: () => result({modalidades: destinations}),
      remesas_simular_post: simulate,
      remesas_destinatarios_get: listRecipients,
      remesas_destinatarios_crear: createRecipient,
      remesas_destinatarios_editar: editRecipient,
      remesas_destinatarios_eliminar: deleteRecipient,
      remesas_transacciones_get: listTransfers,
      remesas_motorpago_inicio: startPayment,
      remesas_motorpago_get: getPayment,
    },
  },
  // A function rather than a constant, so that each call makes its own arrays and Map and users
  // don't share them.
  newUser: () => ({
    remittances: {hasAcceptedTerms: false, recipients: [], quotes: [], payments: new Map(), transfers: []},
  }),
  // Needs the state from newUser to exist already: Object.assign overwrites three properties and
  // leaves quotes and payments as they are. The transfers are built from the same recipient
  // objects that are stored.
  seed(world) {
    const {ana} = world.people
    world.nextRemittance = {undecided: 0, isRefused: false}
    const recipients = recipientsOfAna()
    Object.assign(ana.remittances, {
      hasAcceptedTerms: true,
      recipients: Object.values(recipients),
      transfers: transfersOfAna(recipients, world.clock.now()),
    })
  },
} satisfies Feature

/**
 * The keys double as the names of the request fields in acceptTerms. Raising a number makes it
 * refuse requests that carry the old one.
 */
const versions = {version_tyc_remesas_remitee: 1, version_tyc_remesas_orvel: 1, version_pp_remesas_remitee: 1}

/** Returns 200 once the terms have been accepted, and 201 before. */
function getTerms({user}: UserCall) {
  return accepted({
    status_code: user.remittances.hasAcceptedTerms ? '200' : '201',
    data: {
      tyc_remitee: link('/resources/terminos/remitee.html'),
      tyc_orvel: link('/resources/terminos/remesas.html'),
      pp_remitee: link('/resources/terminos/privacidad-remitee.html'),
      ...versions,
    },
  })
}

function acceptTerms({user, read}: UserCall) {
  const seen = read({
    version_tyc_remesas_remitee: whole,
    version_tyc_remesas_orvel: whole,
    version_pp_remesas_remitee: whole,
  })
  // One outdated version is enough for a refusal, and the flag then stays as it was. Repeating a
  // successful request changes nothing.
  const isCurrent = Object.entries(versions).every(([key, version]) => seen[key as keyof typeof versions] === version)
  if (!isCurrent) return refused('Hay una versión nueva de los términos')
  user.remittances.hasAcceptedTerms = true
  return accepted({status_code: '200', user_message: 'Aceptaste los términos'})
}

/**
 * The catalogue links to names such as PER.svg, so the extension is cut off to get the key PER.
 */
function sendFlag({params: {country = ''}}: Call) {
  return new Reply('image/svg+xml; charset=utf-8', drawFlag(country.replace(/\.\w+$/, '')))
}
