import {PaymentWaiting} from '@/features/payments'

/** While a payment of the charging network is confirmed: nobody can leave. */
export const EvProcessingScreen = ({text}: {text: string}) => (
  <PaymentWaiting title={'Esto estará listo en un abrir \ny cerrar de ojos'} text={text} />
)
