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
  /** Says why the wallet has to know this. */
  onWhy?: () => unknown
  /** Without it the step is not done yet. */
  onNext: (() => unknown) | null
  /** Above the buttons. */
  note?: ReactNode
  isCentred?: boolean
  children: ReactNode
}

/** One step on the way to a wallet. Steps take each other's place; "back" opens the one before. */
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
