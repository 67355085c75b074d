import {OrvelButton} from '../../../../design/OrvelButton'
import {PicturePage} from '../../../../design/PicturePage'
import {ask} from '../../../../design/questions'

/** Lies over the page that started the check, from where it can be tried again. */
export const openNotVerifiedScreen = (): Promise<void> =>
  ask(answer => <NotVerifiedScreen onClose={() => answer()} />, 'page').answered

function NotVerifiedScreen({onClose}: {onClose: () => void}) {
  return (
    <PicturePage
      stays
      picture="lib/assets/state_rejected.png"
      title="¡No hemos podido verificar tus datos!"
      text="Busca un lugar con luz para  tomar  una foto nítida y clara. Ten ojo al encuadrar para que podamos identificarte."
      bottom={<OrvelButton label="Entendido" wide onPressed={onClose} />}
    />
  )
}
