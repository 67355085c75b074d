/*
 * Asks the user in a dialog to confirm a deletion and gives the answer as a boolean. The caller
 * passes an entry of `deletions`, whose texts fill the dialog, and carries out the deletion itself
 * after `true`.
 */
import {StyleSheet, View} from 'react-native'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogMessage, DialogTitle} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {ask} from '@/design/questions'

type Deletion = {title: string; message: string; primaryLabel: string}

/**
 * `satisfies` checks that each entry has all three texts and still keeps the exact keys, so a
 * misspelt key is a type error at the caller.
 */
export const deletions = {
  scheduledTopUp: {
    title: '¿Quieres eliminar tu recarga programada?',
    message: 'Desde ahora tu tarjeta zez! no volverá a ser cargada automáticamente.',
    primaryLabel: 'Eliminar recarga',
  },
  card: {
    title: '¿Quieres eliminar tu tarjeta?',
    message: 'En caso de que tengas una carga automática activa, también se eliminará.',
    primaryLabel: 'Eliminar tarjeta',
  },
} satisfies Record<string, Deletion>

/** Returns `true` only if the user confirms. */
export async function askBeforeDeleting({title, message, primaryLabel}: Deletion): Promise<boolean> {
  const {answered} = ask<boolean>(answer => (
    <DialogCard onClose={answer} margin={16}>
      <View style={styles.content}>
        <DialogTitle text={title} />
        <DialogMessage text={message} />
        <View style={styles.buttons}>
          <OrvelButton label="Cancelar" style={OrvelButtonStyle.outlined} height={48} onPressed={() => answer(false)} />
          <OrvelButton label={primaryLabel} wide onPressed={() => answer(true)} />
        </View>
      </View>
    </DialogCard>
  ))
  // A dialog that closes without an answer gives `undefined`, which has to count as a refusal.
  return !!(await answered)
}

const styles = StyleSheet.create({
  content: {paddingHorizontal: 16, paddingVertical: 24},
  buttons: {flexDirection: 'row', columnGap: 8},
})
