import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {closeCarDetail} from './carActions'

/** Replaces the page of a car that was deleted on another device meanwhile. */
export const GoneCar = () => (
  <PicturePage
    picture="no_cars.svg"
    title="Este auto ya no está registrado"
    text="Puede que lo hayas eliminado en otro teléfono."
    hasBack
    onBack={closeCarDetail}
    bottom={<OrvelButton label="Ver mis autos" wide onPressed={closeCarDetail} />}
  />
)
