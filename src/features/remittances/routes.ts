import {screensOf, type RouteTable} from '@/design/routes'
import type {AnyText} from '@/values/records'
import type {DestinationOption, Recipient, Simulation, Transfer} from './remittanceRecords'

declare module '@/design/navigation' {
  interface Routes {
    /** The tab is the one for sending money (0), movements (1) or recipients (2). */
    '/remesas': {tab: number} | undefined
    /** Explains the service and shows its terms. */
    '/remesas/bienvenida': undefined
    /** Amount and price for a recipient who is chosen already. */
    '/remesas/simulador': {recipient: Recipient}
    /** The data that a destination needs of a recipient. */
    '/remesas/datos-necesarios': {option: DestinationOption}
    /** The choice of the recipient for a price. */
    '/remesas/elegir-destinatario': undefined
    '/remesas/agregar-destinatario': {withDestination: boolean}
    '/remesas/editar-destinatario': {recipient: Recipient; option: DestinationOption}
    '/remesas/pago': {simulation: Simulation; recipient: Recipient; option: DestinationOption}
    /** The recipient, if the user has chosen one already. */
    '/remesas/activar-orvel-pay': {recipient: Recipient} | undefined
    '/remesas/envio-exitoso': {title: string; text: string; transactionId: string; deliveryTime: AnyText}
    '/remesas/envio-con-problema': {title: string; text: string; recipientId: string}
    /** The payment has no result yet. */
    '/remesas/envio-en-proceso': {message?: string}
    '/remesas/saldo-insuficiente': undefined
    '/remesas/seguimiento': {transfer: Transfer}
    '/remesas/comprobante': {transfer: Transfer}
  }
}

const screens = screensOf(() => import('./screens'))

export const remittanceRoutes = {
  '/remesas': screens('RemittancesHomeScreen', {hasBar: true}),
  '/remesas/bienvenida': screens('AwarenessScreen'),
  '/remesas/simulador': screens('RecipientSimulatorScreen'),
  '/remesas/datos-necesarios': screens('RecipientDataScreen'),
  '/remesas/elegir-destinatario': screens('SelectRecipientScreen'),
  '/remesas/agregar-destinatario': screens('AddRecipientScreen'),
  '/remesas/editar-destinatario': screens('EditRecipientScreen'),
  '/remesas/pago': screens('TransferCheckoutScreen'),
  '/remesas/activar-orvel-pay': screens('ActivateWalletScreen'),
  '/remesas/envio-exitoso': screens('TransferSuccessScreen'),
  '/remesas/envio-con-problema': screens('TransferProblemScreen'),
  '/remesas/envio-en-proceso': screens('TransferInProcessScreen'),
  '/remesas/saldo-insuficiente': screens('InsufficientBalanceScreen'),
  '/remesas/seguimiento': screens('TransferTrackingScreen'),
  '/remesas/comprobante': screens('TransferReceiptScreen'),
} satisfies RouteTable
