import {OrvelButton} from '../../../design/OrvelButton'
import {PicturePage} from '../../../design/PicturePage'
import {ask} from '../../../design/questions'

/** Waits until the person has pressed its only button. */
export const showCourierErrorPage = (label = 'Reintentar'): Promise<void> =>
  ask(
    close => (
      <PicturePage
        stays
        picture="error_icon.svg"
        pictureSize={64}
        title="Algo salió mal"
        text="Por favor, inténtalo de nuevo."
        bottom={<OrvelButton label={label} wide onPressed={() => close()} />}
      />
    ),
    'page',
  ).answered
