import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../design/OrvelButton'
import {OrvelButtonStyle} from '../../design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {ask} from '../../design/questions'
import {Screen} from '../../design/Screen'
import {bodyTextStyle16, titleTextStyle24} from '../../design/text'

export const wentWrong = 'Algo salió mal'

type Result = {
  title: string
  text?: string
  icon?: string
  primary: string
  secondary?: string
  /** The arrow leads back to where it began. */
  hasBack?: boolean
}

/** How something ended; gives the button that was pressed, and nothing for the way back. */
export function showResult(result: Result): Promise<'primary' | 'secondary' | undefined> {
  const page = ask<'primary' | 'secondary'>(answer => <ResultPage {...result} onAnswer={answer} />, 'page')
  return page.answered
}

type PageProps = Result & {onAnswer: (answer?: 'primary' | 'secondary') => void}

export function ResultPage({
  icon = 'error_icon.svg',
  title,
  text,
  primary,
  secondary,
  hasBack = false,
  onAnswer,
}: PageProps) {
  const buttons = (
    <>
      {!!secondary && (
        <OrvelButton label={secondary} wide style={OrvelButtonStyle.outlined} onPressed={() => onAnswer('secondary')} />
      )}
      <OrvelButton label={primary} wide onPressed={() => onAnswer('primary')} />
    </>
  )
  return (
    <Screen
      hasBack={hasBack}
      onBack={hasBack ? () => onAnswer() : () => {}}
      bottom={<View style={styles.buttons}>{buttons}</View>}
      contentStyle={styles.page}
    >
      <Picture name={icon} size={icon === 'error_icon.svg' ? 64 : 140} />
      <Text role="heading" style={[titleTextStyle24(kitNavyText), styles.centred]}>
        {title}
      </Text>
      {!!text && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>}
    </Screen>
  )
}

/** Waits until the person has pressed its only button. */
export const showCourierErrorPage = (primary = 'Reintentar') =>
  showResult({title: wentWrong, text: 'Por favor, inténtalo de nuevo.', primary})

const styles = StyleSheet.create({
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 20},
  centred: {textAlign: 'center'},
  buttons: {rowGap: 12},
})
