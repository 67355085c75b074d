import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitDeepBlue} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'

/** Shows an error. Returns "home" when the user wants to return to the home. */
export const showZezError = (message: string, {canGoHome = false} = {}) =>
  ask<'home'>(
    answer => (
      <PicturePage
        stays
        picture="square_error.png"
        title={message || 'Error'}
        titleSize={20}
        titleColor={kitDeepBlue}
        bottom={
          <>
            <OrvelButton label="Volver" wide style={OrvelButtonStyle.outlined} onPressed={() => answer()} />
            {canGoHome && <OrvelButton label="Ir al inicio" wide onPressed={() => answer('home')} />}
          </>
        }
      />
    ),
    'page',
  ).answered
