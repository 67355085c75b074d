/*
 * Passes an order number to the sharing helper with fixed texts.
 */
import {shareOrCopy} from '@/design/sharing'

export const shareOrderNumber = (orderId: string): Promise<void> =>
  shareOrCopy(orderId, 'Seguimiento orden Nimbo Express', 'Número de seguimiento copiado')
