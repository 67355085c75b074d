import {Retry} from '@/design/notices/Retry'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'

/** Shows a message on a page of its own, and resolves once the user has closed it. */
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

const problem = 'Ups! Tuvimos un problema, por favor vuelve a intentarlo.'

export const showProblem = (reason = '') => showRemittancesMessage(reason || problem)

/** Shows that data could not be loaded. Returns `true` when the user wants to retry. */
export const askToTryAgain = () =>
  ask<boolean>(
    answer => (
      <Screen title="Transferencias al extranjero" contentStyle={{justifyContent: 'center'}}>
        <Retry title={problem} text="" onPress={() => answer(true)} />
      </Screen>
    ),
    'page',
  ).answered
