import {StyleSheet, View} from 'react-native'
import {OrvelButton} from '../../design/OrvelButton'
import {OrvelLoader} from '../../design/OrvelLoader'
import {kitNavyText, kitWhite} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {ask} from '../../design/questions'
import {PicturePage} from './PicturePage'

type Answer = {onContinue: () => unknown; onClose: () => void}

const WideButton = ({label, onPressed}: {label: string; onPressed: () => unknown}) => (
  <OrvelButton label={label} height={48} width={Infinity} onPressed={onPressed} />
)

export const NewPinIntro = ({onContinue, onClose}: Answer) => (
  <PicturePage
    picture="lib/assets/svg/create_new_pin.svg"
    pictureSize={180}
    title="Crea un nuevo PIN de seguridad"
    text="Elige un PIN de 6 dígitos que solo tú recuerdes. La necesitarás para ingresar a tu cuenta o autorizar pagos."
    onClose={onClose}
    bottom={<WideButton label="Continuar" onPressed={onContinue} />}
  />
)

/** Lies under the choice of a new PIN, and is seen whenever the wallet is working on it. */
export const ValidatingPage = () => (
  <PicturePage
    picture={<OrvelLoader size={96} />}
    title={'Tranqui, ya falta poco\n😉'}
    text="Estamos validando tu identidad...."
    stays
  />
)

const yesOrNo = async (draw: (answer: Answer) => React.ReactNode): Promise<boolean> => {
  const page = ask<boolean>(answer => draw({onContinue: () => answer(true), onClose: () => answer(false)}), 'page')
  return (await page.answered) ?? false
}

export const showNewPinIntro = () => yesOrNo(answer => <NewPinIntro {...answer} />)

export const showPinReady = () =>
  yesOrNo(({onContinue}) => (
    <PicturePage
      picture="lib/assets/state_success.png"
      title="¡Ya tienes tu PIN de seguridad! 🙌"
      text="Recuérdalo y úsalo para confirmar todos los movimientos que realices con tu cuenta Orvel Pay."
      bottom={<WideButton label="Continuar" onPressed={onContinue} />}
    />
  ))

/** True when the person wants to try again. */
export const showConnectionError = () =>
  yesOrNo(({onContinue}) => (
    <PicturePage
      dark
      picture={
        <View style={styles.mark}>
          <Picture name="lib/assets/svg/icon_close.svg" width={32} height={32} color={kitNavyText} />
        </View>
      }
      title="Error"
      text="Tenemos un problema con la conexión, por favor reintentalo. "
      bottom={<WideButton label="Reintentar" onPressed={onContinue} />}
    />
  ))

/** True when the person wants to get back in. */
export const showSessionClosed = () =>
  yesOrNo(({onContinue, onClose}) => (
    <PicturePage
      picture="inactive_session_orvel_pay.svg"
      pictureSize={180}
      title="Por seguridad tu sesión se ha cerrado"
      text="Crea un nuevo PIN para acceder a tu cuenta y valida tu identidad."
      onClose={onClose}
      bottom={<WideButton label="Recuperar cuenta" onPressed={onContinue} />}
    />
  ))

const styles = StyleSheet.create({
  mark: {
    width: 96,
    height: 96,
    borderRadius: 48,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: kitWhite,
  },
})
