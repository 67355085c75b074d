import {PaymentWaiting} from '@/features/payments'

/** Shown while a payment is being confirmed. The user can't leave it. */
export const EvProcessingScreen = ({text}: {text: string}) => (
  <PaymentWaiting title={'Esto estará listo en un abrir \ny cerrar de ojos'} titleSize={20} text={text} />
)
