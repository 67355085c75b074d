/*
 * Opens a sheet with one text field, waits for the user's answer and renames the given account
 * with it. The form keeps the draft to itself and hands it over only on saving, so the account
 * stays as it was until then. Analytics events are sent for searches by RUT alone.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {captionTextStyle12} from '@/design/text'
import {TextField} from '@/design/TextField'
import {firebaseGenericTag} from '@/platform/analytics'
import {tagBills} from '../billEvents'
import type {UserAccount} from '../UserAccount'
import type {SearchKind} from './AccountSearch'

/**
 * Names the sheet in both the view event and the click event, so the two can be matched.
 */
const component = 'pagCueAgrCueRut_resultadoGuardarEditarCuenta'

/** Asks for the alias of an account that was found. */
export async function askAlias(account: UserAccount, kind: SearchKind): Promise<void> {
  const isByRut = kind === 'rut'
  // The promise is kept and awaited further down, because the view events have to go out while the
  // sheet is open, not after it was answered.
  const {answered} = ask<string>(
    answer => (
      <Sheet onClose={answer} radius={24} style={styles.sheet}>
        <SheetHeader title="Ingresa un alias" />
        <AliasForm alias={account.alias} isByRut={isByRut} onSave={answer} />
      </Sheet>
    ),
    'sheet',
  )
  if (isByRut) {
    const funnel_nombre = 'pagCueAgrCueRut'
    firebaseGenericTag('boton_clic', {funnel_nombre, componenteUi_nombre: 'pagCueAgrCueRut_boton_editar', id: 28})
    firebaseGenericTag('halfModal_interaccion_ver', {funnel_nombre, componenteUi_nombre: component, id: 68})
  }
  const alias = await answered
  // Compares with undefined because an empty alias is a valid answer: saving a blank field still
  // renames the account to ''.
  if (alias === undefined) return
  account.rename(alias)
  if (isByRut) tagBills('halfModal_interaccion_clic', 'pagCueAgrCueRut', component, 69)
}

type AliasFormProps = {alias: string; isByRut: boolean; onSave: (alias: string) => void}

function AliasForm({alias, isByRut, onSave}: AliasFormProps) {
  // The current alias is only the starting value; later edits live in this state.
  const [text, setText] = useState(alias)
  return (
    <>
      <View style={styles.field}>
        <TextField
          label="Alias (opcional)"
          value={text}
          onChange={setText}
          maxLength={40}
          capitalize={isByRut ? 'sentences' : 'none'}
          submitKey="done"
          onSubmit={() => onSave(text)}
          autoFocus
        />
        {!isByRut && <Text style={captionTextStyle12(kitGreyText)}>Escribe un nombre que puedas reconocer</Text>}
      </View>
      <OrvelButton label="Guardar" wide onPressed={() => onSave(text)} />
    </>
  )
}

const styles = StyleSheet.create({sheet: {padding: 24, rowGap: 20}, field: {rowGap: 6}})
