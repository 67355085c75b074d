import {OrvelButton} from '../../design/OrvelButton'
import {OrvelButtonStyle} from '../../design/OrvelButtonStyle'
import {PicturePage} from '../../design/PicturePage'
import {ask} from '../../design/questions'

/** Tells why something did not work. Gives "home" for who wants to leave the whole step. */
export const showZezError = (message: string, {canGoHome = false} = {}) =>
  ask<'home'>(
    answer => (
      <PicturePage
        stays
        picture="square_error.png"
        title={message || 'Error'}
        titleSize={20}
        bottom={
          <>
            {canGoHome && (
              <OrvelButton
                label="Ir al inicio"
                wide
                style={OrvelButtonStyle.outlined}
                onPressed={() => answer('home')}
              />
            )}
            <OrvelButton label="Volver" wide onPressed={() => answer()} />
          </>
        }
      />
    ),
    'page',
  ).answered
