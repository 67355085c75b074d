import {perUser} from '@/session/perUser'
import {pause} from '@/values/pause'
import {openRatingSheet} from '@/features/rating'
import {showCourierNotice} from '../../courierNotice'

/** Payments that the user has rated or is asked to rate right now. */
const asked = perUser(() => new Set<string>())

const beforeAskingMs = 800

const event = (name: string) => ({amplitude: {name, eventProperties: {funnel: 'Nimbo Express'}}})

const events = {
  opened: {
    firebase: {
      name: 'screen_view',
      parameters: {
        screen_class: '/nimExpEnv_evalSatisftrx',
        screen_name: 'Nimbo Express Envíos - Evaluación de satisfacción transacción',
        id: 332,
        funnel_nombre: 'nimExpEnv',
      },
    },
  },
  intent: event('inicioEvaluacion'),
  finish: event('finalizarEvaluacion'),
  close: event('cerrarEvaluacion'),
  back: event('cerrarEvaluacion'),
}

/** Asks for a rating, a moment after the receipt has opened. `isWanted` returns whether it is still open. */
export async function askAboutShipment(codigoTx: string, date: string, isWanted: () => boolean): Promise<void> {
  if (asked().has(codigoTx)) return
  asked().add(codigoTx)
  await pause(beforeAskingMs)
  const purchase = {codigoTx, codigoEmpresa: 'NIMBOORVEL', tipoOrigen: 'AUTOSERVICIO', fechaTx: date}
  const result = await openRatingSheet({purchase, events, logo: 'icon_nimbo_express.svg'}, isWanted)
  // A user who has not rated may be asked again the next time.
  if (result?.status !== 'successful' && result?.status !== 'reviewed') asked().delete(codigoTx)
  if (result?.status === 'successful' && result.action !== 'referral') {
    showCourierNotice('Gracias, valoramos tu opinión', 'success')
  }
}
