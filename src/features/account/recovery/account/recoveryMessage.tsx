import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {useClose} from '@/design/overlays/closing'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogCloseButton} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitErrorRed, withOpacity} from '@/design/palette'
import {ask} from '@/design/questions'
import {bodyTextStyle16, kitTextStyle16MediumScaled} from '@/design/text'

type RecoveryMessage = {
  title: string
  message: string
  primaryLabel?: string
  onPrimary?: () => unknown
  /** Adds "Cancelar" above the main button. */
  onCancel?: () => unknown
  showClose?: boolean
  primaryWidth?: number
  /** The main button discards what the user has done so far. */
  destructive?: boolean
}

/** Resolves once the dialog has closed. A button closes it first and then runs its action. */
export const showRecoveryMessage = (message: RecoveryMessage): Promise<void> =>
  ask(answer => (
    <DialogCard onClose={answer} radius={24}>
      <RecoveryMessageDialog {...message} />
    </DialogCard>
  )).answered

function RecoveryMessageDialog({title, message, primaryLabel = 'Aceptar', onPrimary, ...options}: RecoveryMessage) {
  const {onCancel, showClose = false, primaryWidth, destructive = false} = options
  const close = useClose()
  const closeAnd = (action?: () => unknown) => () => {
    close()
    return action?.()
  }
  return (
    <View style={[styles.content, !showClose && styles.open]}>
      {showClose && <DialogCloseButton />}
      <Heading size={destructive ? 16 : 20} style={styles.text}>
        {title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text, styles.message]}>{message}</Text>
      {onCancel && <OrvelButton label="Cancelar" height={48} width={224} onPressed={closeAnd(onCancel)} />}
      <OrvelButton
        label={primaryLabel}
        height={48}
        width={primaryWidth}
        style={destructive ? givingUp() : undefined}
        onPressed={closeAnd(onPrimary)}
      />
    </View>
  )
}

const givingUp = () =>
  OrvelButtonStyle.primary.copyWith({
    enabledFillColor: withOpacity(kitErrorRed, 0.1),
    enabledBorderColor: 'transparent',
    enabledTextStyle: kitTextStyle16MediumScaled(kitErrorRed),
  })

const styles = StyleSheet.create({
  content: {padding: 16, paddingBottom: 32, rowGap: 12},
  open: {paddingTop: 32},
  text: {textAlign: 'center', marginHorizontal: 8},
  message: {marginBottom: 12},
})
