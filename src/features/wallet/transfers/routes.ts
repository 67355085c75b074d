import {screensOf, type RouteTable} from '@/design/routes'
import type {AgendaContact} from '../contacts/Agenda'

declare module '@/design/navigation' {
  interface Routes {
    '/orvelpay/transferir/bienvenida': undefined
    /** Opened by `checkTransferOnboarding`, after the user has allowed the wallet to read their contacts. */
    '/orvelpay/transferir/contactos': undefined
    /** The contact's wallet and bank accounts, to which the user can send money. */
    '/orvelpay/transferir/cuentas': {contact: AgendaContact}
  }
}

const screens = screensOf(() => import('./screens'))

export const transferRoutes = {
  '/orvelpay/transferir/bienvenida': screens('TransferOnboardingScreen'),
  '/orvelpay/transferir/contactos': screens('TransferRecipientScreen'),
  '/orvelpay/transferir/cuentas': screens('ContactAccountsScreen'),
} satisfies RouteTable
