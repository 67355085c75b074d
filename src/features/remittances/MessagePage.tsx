import {OrvelButton} from '../../design/OrvelButton'
import {PicturePage} from '../../design/PicturePage'
import {ask} from '../../design/questions'

/** A page that says how something ended; resolves when it has been closed. */
export async function showRemittancesMessage(message: string, {title = '', button = 'Continuar'} = {}): Promise<void> {
  await ask(
    close => (
      <PicturePage
        picture="earth-error.svg"
        title={title || message}
        titleSize={20}
        text={title && message}
        bottom={<OrvelButton label={button} wide onPressed={() => close()} />}
      />
    ),
    'page',
  ).answered
}

export const showProblem = () => showRemittancesMessage('Ups! Tuvimos un problema, por favor vuelve a intentarlo.')
