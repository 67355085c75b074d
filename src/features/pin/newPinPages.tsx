/*
 * Draws the full-screen pages around the creation of a new PIN, from the introduction to the
 * success or failure of the identity check. Most take the callbacks of `Way`: `onContinue` goes on
 * to the next step, `onClose` gives up. The pages hold no state and don't know what follows; the
 * code that shows them decides that.
 */
import {OrvelButton} from '@/design/OrvelButton'
import {kitNavyText, kitWhite} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {stillValidating} from './identityTexts'
import type {Way} from './stage'

const Continue = ({label = 'Continuar', onPressed}: {label?: string; onPressed: () => unknown}) => (
  <OrvelButton label={label} wide onPressed={onPressed} />
)

/**
 * The text names 6 digits itself, while the flow takes its length from `newPinLength`, so the two
 * have to change together.
 */
export const NewPinIntro = ({onContinue, onClose}: Way) => (
  <PicturePage
    picture="lib/assets/svg/create_new_pin.svg"
    title="Crea un nuevo PIN de seguridad"
    text="Elige un PIN de 6 dígitos que solo tú recuerdes. La necesitarás para ingresar a tu cuenta o autorizar pagos."
    hasCross
    onBack={onClose}
    bottom={<Continue onPressed={onContinue} />}
  />
)

/** The page below the steps of a new PIN, visible while the wallet works on it. */
export const ValidatingPage = () => (
  <PicturePage
    picture="lib/assets/anim/loader_orvel.json"
    pictureSize={96}
    title={'Tranqui, ya falta poco\n😉'}
    text="Estamos validando tu identidad...."
    stays
  />
)

/**
 * Its one button closes, because there is nothing to continue with: the verdict is still open.
 */
export const StillValidating = ({onClose}: Way) => (
  <PicturePage {...stillValidating} bottom={<Continue label="Salir" onPressed={onClose} />} />
)

export const PinReady = ({onContinue}: Way) => (
  <PicturePage
    picture="lib/assets/state_success.png"
    title="¡Ya tienes tu PIN de seguridad! 🙌"
    text="Recuérdalo y úsalo para confirmar todos los movimientos que realices con tu cuenta Orvel Pay."
    bottom={<Continue onPressed={onContinue} />}
  />
)

/**
 * Serves two cases in `checkIdentity`: after an offline verdict, retrying polls the same session
 * again; after rejection code `005`, it starts a new session.
 */
export const ConnectionError = ({onContinue}: Way) => (
  <PicturePage
    fill={kitNavyText}
    picture="icon_cancel.svg"
    pictureSize={96}
    pictureColor={kitWhite}
    title="Error"
    text="Tenemos un problema con la conexión, por favor reintentalo. "
    bottom={<Continue label="Reintentar" onPressed={onContinue} />}
  />
)

export const SessionClosed = ({onContinue, onClose}: Way) => (
  <PicturePage
    picture="inactive_session_orvel_pay.svg"
    title="Por seguridad tu sesión se ha cerrado"
    text="Crea un nuevo PIN para acceder a tu cuenta y valida tu identidad."
    hasCross
    onBack={onClose}
    bottom={<Continue label="Recuperar cuenta" onPressed={onContinue} />}
  />
)
