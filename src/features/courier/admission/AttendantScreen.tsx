import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {returnToCourierHome} from '../shipping/returnToCourierHome'

/** Shown at points where an attendant takes the parcels. */
export const AttendantScreen = () => (
  <PicturePage
    picture="nimboexpress_box"
    title="Tu OS debe ser admitida por un atendedor"
    text="Entrégaselo al encargado para la recepción."
    hasCross
    onBack={returnToCourierHome}
    bottom={<OrvelButton label="Entendido" wide onPressed={returnToCourierHome} />}
  />
)
