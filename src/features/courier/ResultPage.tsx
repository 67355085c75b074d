import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'

export const wentWrong = 'Algo salió mal'

type Result = {
  title: string
  text?: string
  icon?: string
  primary: string
  secondary?: string
  /** Shows a back arrow, which returns to the page before. */
  hasBack?: boolean
}

/** Shows a result. Returns the button that was pressed, or `undefined` for the back arrow. */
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
    <PicturePage
      picture={icon}
      title={title}
      text={text}
      hasBack={hasBack}
      stays={!hasBack}
      onBack={() => onAnswer()}
      bottom={buttons}
    />
  )
}

/** Shows an error, and resolves when the user presses its only button. */
export const showCourierErrorPage = (reason = '') =>
  showResult({title: wentWrong, text: reason || 'Por favor, inténtalo de nuevo.', primary: 'Reintentar'})
