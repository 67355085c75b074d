/*
 * Connects the bills feature to the server: it maps the operations of one channel to their
 * handlers, serves logos without a signed-in user, and sets up the state that the handlers share.
 * Paid months belong to the world, while kept accounts and payments belong to a user.
 */
import {day} from '../server/dates'
import type {Feature} from '../server/feature'
import {
  deleteAccount,
  keepAccounts,
  listAccounts,
  listAccountsOfRut,
  listCompanies,
  renameAccount,
  getDebt,
  type KeptAccount,
} from './accounts'
import {sendLogo} from './logos'
import {listPayments, startPayments, getPayments, type BillPayment} from './payments'
import {fillBills} from './seed'

declare module '../server/users' {
  interface User {
    bills: {
      accounts: KeptAccount[]
      /** Newest first. */
      payments: BillPayment[]
    }
  }
}

export default {
  open: {'GET resources empresas/:code': sendLogo},
  channels: {
    'telefono/personas/pagoserviciosinput': {
      convenios_empresas_get: listCompanies,
      cuentas_cuentasusuario_get: listAccounts,
      cuentas_consultadeuda_post: getDebt,
      cuentas_consultadeudarut_post: listAccountsOfRut,
      cuentas_inscribir_post: keepAccounts,
      cuentas_editar_post: renameAccount,
      cuentas_eliminar_post: deleteAccount,
      motorpagocuentas_inicio_post: startPayments,
      motorpagocuentas_transaccion_get: getPayments,
      motorpagocuentas_transaccionesusuario_get: listPayments,
    },
  },
  // Creates new lists for each user, because handlers change them in place.
  newUser: () => ({bills: {accounts: [], payments: []}}),
  seed(world) {
    // Debts are computed from `world.bills`, so it must exist before the seed is filled. With the
    // latest bills 10 days old, the next ones follow 20 days later.
    world.bills = {latestAt: world.clock.now() - 10 * day, paid: new Set(), paidAt: new Map(), owed: new Map()}
    fillBills(world)
  },
} satisfies Feature
