import {useState} from 'react'
import {StyleSheet, Text} from 'react-native'
import {openRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitBlue} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {ask} from '../../../design/questions'
import {Sheet} from '../../../design/Sheet'
import {SheetHeader} from '../../../design/SheetHeader'
import {Tap} from '../../../design/Tap'
import {bodyTextStyle16} from '../../../design/text'
import {TextField} from '../../../design/TextField'
import {askBeforeDeleting, deletions} from '../askBeforeDeleting'
import {transitCards} from '../TransitCardStore'
import {showZezError} from '../ZezErrorPage'
import {deleteZezCard, renameZezCard} from '../zezApi'
import {tagZez} from '../zezEvents'
import type {ZezCard} from '../zezRecords'

type Option<Choice> = {choice: Choice; label: string; icon: string; color?: string}

/** A sheet with a few things to do. */
export const chooseOption = <Choice extends string>(title: string, options: Option<Choice>[]) =>
  ask<Choice>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <SheetHeader title={title} />
        {options.map(({choice, label, icon, color = kitBlue}) => (
          <Tap key={choice} onPress={() => answer(choice)} reach={0} style={styles.row}>
            <Picture name={icon} width={24} height={24} color={color} />
            <Text style={bodyTextStyle16(color)}>{label}</Text>
          </Tap>
        ))}
      </Sheet>
    ),
    'sheet',
  ).answered

export const dangerRed = '#FF4B4B'

export async function openCardOptions(card: ZezCard): Promise<void> {
  tagZez('Home_Configuración_Tarjeta')
  const choice = await chooseOption('Editar tarjeta zez!', [
    {choice: 'rename', label: 'Editar alias', icon: 'lib/assets/edit.png'},
    {choice: 'delete', label: 'Eliminar tarjeta', icon: 'lib/assets/trash.png', color: dangerRed},
  ])
  if (choice === 'rename') await rename(card)
  if (choice === 'delete') await remove(card)
}

async function rename({tarjetaId, alias}: ZezCard): Promise<void> {
  tagZez('Home_Editar_Tarjeta')
  const typed = await ask<string>(answer => <AliasSheet alias={alias} onAnswer={answer} />, 'sheet').answered
  if (typed === undefined) return
  const {error} = await renameZezCard(tarjetaId, typed)
  if (error) await showZezError(error.userMessage)
  else await transitCards().load()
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

/** Letters and digits only: that is what the operator's system can keep. */
export const AliasField = ({label = 'Alias', ...field}: AliasFieldProps) => (
  <TextField label={label} maxLength={20} allowed={/[A-Za-z0-9]/} capitalize="words" submitKey="done" {...field} />
)

async function remove({tarjetaId}: ZezCard): Promise<void> {
  tagZez('Home_Eliminar_Tarjeta')
  if (!(await askBeforeDeleting(deletions.card))) return
  const {error} = await deleteZezCard(tarjetaId)
  if (error) await showZezError(error.userMessage)
  else openRoute('/zez/tarjeta-eliminada')
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 24, paddingBottom: 8},
  row: {minHeight: 72, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  alias: {rowGap: 20, padding: 24},
})
