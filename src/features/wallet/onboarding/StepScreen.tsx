import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelStepProgress} from '@/design/notices/OrvelStepProgress'
import {Screen} from '@/design/Screen'

type StepScreenProps = {
  title: string
  /** The number of the step, from 1 to 5. */
  step: number
  onBack: () => unknown
  /** Explains why the wallet needs these data. */
  onWhy?: () => unknown
  /** `null` while the step is incomplete. */
  onNext: (() => unknown) | null
  /** Shown above the buttons. */
  note?: ReactNode
  isCentred?: boolean
  children: ReactNode
}

/** One step of the registration for a wallet. Each step replaces the previous one, which `onBack` opens again. */
export const StepScreen = ({title, step, onBack, onWhy, onNext, note, isCentred, children}: StepScreenProps) => (
  <Screen
    title={title}
    onBack={onBack}
    bottom={
      <View style={styles.buttons}>
        {note}
        {onWhy && (
          <OrvelButton
            label="¿Por qué te pedimos estos datos?"
            wide
            style={OrvelButtonStyle.outlined}
            onPressed={onWhy}
          />
        )}
        <OrvelButton label="Siguiente" wide onPressed={onNext} />
      </View>
    }
  >
    <OrvelStepProgress current={step} total={5} />
    <View style={[styles.content, isCentred && styles.centred]}>{children}</View>
  </Screen>
)

const styles = StyleSheet.create({
  buttons: {rowGap: 12},
  content: {flexGrow: 1, paddingTop: 28, rowGap: 16},
  centred: {alignItems: 'center', justifyContent: 'center', paddingTop: 0},
})
