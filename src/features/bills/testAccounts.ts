/*
 * Builds saved accounts for tests from a company name and optional debts, either as the raw record
 * or wrapped in a UserAccount. Everything else is fixed, so equal arguments give equal records and
 * the company alone decides the account's id.
 */
import type {SavedAccount, ServiceFeeTable} from './billRecords'
import {UserAccount} from './UserAccount'

const noFee = {comision_base: 0, comision_actual: 0}
export const noFees: ServiceFeeTable = {ONECLICK: noFee, BILLETERA: noFee}

type Debts = number | [amount: number, words: string][]

/**
 * accountRecord('norte') has the id 'norte_user-1_77' and one debt, 'norte-0', of 1000. A list
 * gives one debt per pair, while the total is the first amount: 500 for [[500, 'a'], [300, 'b']],
 * and 0 for an empty list.
 */
export function accountRecord(company: string, debts: Debts = 1000): SavedAccount {
  const sums = typeof debts === 'number' ? [[debts, 'Deuda total'] as const] : debts
  return {
    convenio_id_usuario_id_identifier_value: `${company}_user-1_77`,
    operation_id: '',
    convenio_id: company,
    convenio_nombre: company,
    modality_id: 'M1',
    cliente_id: '77',
    identifier_value: '77',
    usuario_id: 'user-1',
    monto_deuda_total: sums[0]?.[0] ?? 0,
    deudas: sums.map(([amount, value], index) => ({
      debtId: `${company}-${index}`,
      amount,
      minAmount: amount,
      maxAmount: amount,
      expirationDate: `día ${index}`,
      amountType: '',
      expired: false,
      details: [{label: '', value}],
    })),
    transaccion_id: '',
    transaccion_principal_id: '',
    estado: 'ACTIVA',
    alias: '',
    externalRequestId: '',
    externalClientId: '',
    version_tyc: 1,
    fecha_consulta: 0,
    cantidad_consulta: 0,
    fecha_inscripcion: 0,
  }
}

export const accountAt = (company: string, debts?: Debts) => new UserAccount(accountRecord(company, debts))
