import {AlertBody} from '@/design/notices/AlertBody'
import {OrvelButton} from '@/design/OrvelButton'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'

/** Shows why a code was refused. */
export const tellRefusal = (title: string, message: string): Promise<void> =>
  ask(
    answer => (
      <Sheet onClose={answer} style={{padding: 24}}>
        <AlertBody title={title} message={message} />
        <OrvelButton label="Entendido" wide onPressed={() => answer()} />
      </Sheet>
    ),
    'sheet',
  ).answered
