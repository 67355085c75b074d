/*
 * Tells the user that the address is validated and hands over to `continueAfterEmailValidated`,
 * which decides the next step.
 */
import {observer} from 'mobx-react-lite'
import {Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {titleTextStyle16} from '@/design/text'
import {accountRecovery} from './AccountRecoveryController'
import {continueAfterEmailValidated} from './checkEmailCode'

export const EmailValidatedScreen = observer(function EmailValidatedScreen() {
  // May be empty. The space after it is then left out as well, so the text reads "Tu correo fue
  // validado." without a double space.
  const email = accountRecovery().selectedEmail
  return (
    <PicturePage
      picture="icon_available_tab.svg"
      title="Correo Validado"
      text={
        <>
          Tu correo <Text style={titleTextStyle16(kitGreyText)}>{email}</Text>
          {email && ' '}fue validado.
        </>
      }
      bottom={<OrvelButton label="Continuar" wide onPressed={continueAfterEmailValidated} />}
    />
  )
})
