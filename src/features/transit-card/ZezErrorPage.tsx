import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitDeepBlue} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'

/** Tells why something did not work. Gives "home" for who wants to leave the whole step. */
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
