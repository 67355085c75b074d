import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {openRoute} from '@/design/navigation'
import {showActions} from '@/design/showActions'
import {OrvelButton} from '@/design/OrvelButton'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {TextField} from '@/design/TextField'
import {askBeforeDeleting, deletions} from '../askBeforeDeleting'
import {transitCards} from '../TransitCardStore'
import {deleteCard, renameCard, tellCardUnchanged} from '../zezChanges'
import {tagZez} from '../zezEvents'
import type {ZezCard} from '../zezRecords'

export const dangerRed = '#FF4B4B'

export function openCardOptions(card: ZezCard): void {
  tagZez('Home_Configuración_Tarjeta')
  showActions('Editar tarjeta zez!', [
    {label: 'Editar alias', icon: 'lib/assets/edit.png', run: () => rename(card)},
    {label: 'Eliminar tarjeta', icon: 'lib/assets/trash.png', color: dangerRed, run: () => remove(card)},
  ])
}

/** Returns `false` when the card still has its old name. */
async function rename(card: ZezCard): Promise<boolean> {
  const {tarjetaId, alias} = card
  tagZez('Home_Editar_Tarjeta')
  const typed = await ask<string>(answer => <AliasSheet alias={alias} onAnswer={answer} />, 'sheet').answered
  if (typed === undefined) return false
  const answer = await renameCard(tarjetaId, typed)
  if (answer.kind === 'answer') void transitCards().comeBack()
  else await tellCardUnchanged(answer, 'el alias de tu tarjeta cambió')
  // A card that was deleted on another phone has no options any more.
  return answer.kind === 'answer' || !transitCards().isKept(card)
}

function AliasSheet({alias, onAnswer}: {alias: string; onAnswer: (alias?: string) => void}) {
  const [text, setText] = useState(alias)
  const save = () => onAnswer(text)
  return (
    <Sheet onClose={onAnswer} style={styles.alias}>
      <SheetHeader title="Ingresa un nuevo alias" />
      <AliasField value={text} onChange={setText} onSubmit={save} autoFocus />
      {/* Not every keyboard has a key for it. */}
      <OrvelButton label="Guardar" wide onPressed={text ? save : undefined} />
    </Sheet>
  )
}

type AliasFieldProps = {
  value: string
  onChange: (alias: string) => void
  onSubmit?: () => unknown
  label?: string
  autoFocus?: boolean
}

/** The operator's system only accepts letters and digits. */
export const AliasField = ({label = 'Alias', ...field}: AliasFieldProps) => (
  <TextField label={label} maxLength={20} allowed={/[A-Za-z0-9]/} capitalize="words" submitKey="done" {...field} />
)

async function remove({tarjetaId}: ZezCard): Promise<boolean> {
  tagZez('Home_Eliminar_Tarjeta')
  if (!(await askBeforeDeleting(deletions.card))) return false
  const answer = await deleteCard(tarjetaId)
  if (answer.kind === 'answer') openRoute('/zez/tarjeta-eliminada')
  else await tellCardUnchanged(answer, 'tu tarjeta se eliminó')
  return answer.kind === 'answer'
}

const styles = StyleSheet.create({
  alias: {rowGap: 20, padding: 24},
})
