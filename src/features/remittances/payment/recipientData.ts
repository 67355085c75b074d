/*
 * Flattens the three groups of a recipient's form answers into one object for the payment order.
 * Values under `codedKeys` are replaced by the matching entry of the form's permitted values, and
 * the others pass through unchanged.
 */
import type {Json} from '@/network/http'
import type {DestinationOption, FormFieldSpec, Recipient} from '../remittanceRecords'
import {codedKeys} from '../recipients/RecipientForm'

/** Returns a recipient's data for an order, where each code comes with its label from the form. */
export function recipientData(recipient: Recipient, {formulario_destinatario: form}: DestinationOption): Json {
  const {personales, direccion, bancario} = recipient.datos_formulario
  return Object.fromEntries([
    ['destinatario_id', recipient.destinatario_id],
    ...described(personales, form.PERSONAL),
    ...described(direccion, form.DIRECCION),
    ...described(bancario, form.BANCARIO),
  ]) as Json
}

function described(pairs: {key: string; value: string}[], fields: FormFieldSpec[]) {
  const allowed = fields.flatMap(({validaciones}) => validaciones.valores_permitidos)
  return pairs.flatMap(({key, value}): [string, unknown][] => {
    if (!codedKeys.includes(key)) return [[key, value]]
    const picked = allowed.find(candidate => candidate.key === value)
    // A code that the form does not offer is dropped together with its key, so the order never
    // carries a bare code.
    return picked ? [[key, picked]] : []
  })
}
