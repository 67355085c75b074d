import {replaceRoute} from '../../../design/navigation'
import {returnHome} from '../../../session/home'
import {EndPage} from './EndPage'

/** Nobody could say in time whether the money has moved: paying anew could cost the person twice. */
export const UnclearPage = ({onAsk}: {/** Asks once more what has become of it. */ onAsk?: () => unknown}) => (
  <EndPage
    picture="time_quarter.svg"
    title="Tu pago sigue en proceso"
    text={`Aún no sabemos si se completó. ${onAsk ? 'Consulta de nuevo' : 'Revisa tu historial'} antes de pagar otra vez.`}
    link="Volver a inicio"
    onLink={returnHome}
    label={onAsk ? 'Consultar de nuevo' : 'Ver historial'}
    onPress={onAsk ?? (() => replaceRoute('/transaction_history'))}
  />
)
