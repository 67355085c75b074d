/*
 * Confirms that the address was validated, and clears the code entry on the way back to the
 * profile, whether the user leaves with the back action or the button.
 */
import {observer} from 'mobx-react-lite'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {useScreenSize} from '@/design/screen'
import {profileForm} from './ProfileFormController'

export const EmailValidatedPage = observer(function EmailValidatedPage() {
  const {emailValidation} = profileForm()
  const {width} = useScreenSize()
  // Shows the address that received the code; the form's own may differ by now.
  return (
    <PicturePage
      picture="lib/assets/state_success.png"
      title="Correo validado"
      text={`Tu correo ${emailValidation.address} ya fue \nvalidado y guardado en tu perfil de usuario`}
      onBack={emailValidation.returnToProfile}
      bottom={
        <OrvelButton label="Ir a perfil" height={48} width={width / 2} onPressed={emailValidation.returnToProfile} />
      }
    />
  )
})
