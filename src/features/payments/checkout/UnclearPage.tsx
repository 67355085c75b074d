import {replaceRoute} from '@/design/navigation'
import {returnHome} from '@/session/home'
import {EndPage} from './EndPage'

/** Page on which the user can see whether the payment was made. */
type Place = {name: string; label: string; open: () => unknown}

const history: Place = {
  name: 'tu historial',
  label: 'Ver historial',
  open: () => replaceRoute('/transaction_history', {tab: 'transaction'}),
}

const payment = {name: 'pago', verb: 'pagar'}

type UnclearPageProps = {
  /** Requests the payment's state again. */ onAsk?: () => unknown
  place?: Place
  deed?: typeof payment
  /** The back end's latest message about the payment. */
  message?: string
}

/** Puts the back end's latest message above the page's own text. */
export const afterMessage = (message: string | undefined, text: string) => (message ? `${message}\n\n${text}` : text)

/**
 * Shown when the result of a payment is still unknown after the wait. Offers no new payment, because the user could pay
 * twice.
 */
export const UnclearPage = ({onAsk, place = history, deed = payment, message}: UnclearPageProps) => (
  <EndPage
    picture="time_quarter.svg"
    title={`Tu ${deed.name} sigue en proceso`}
    text={afterMessage(
      message,
      `Aún no sabemos si se completó. ${onAsk ? 'Consulta de nuevo' : `Revisa ${place.name}`} antes de ${deed.verb} otra vez.`,
    )}
    link="Volver a inicio"
    onLink={returnHome}
    label={onAsk ? 'Consultar de nuevo' : place.label}
    onPress={onAsk ?? place.open}
  />
)
