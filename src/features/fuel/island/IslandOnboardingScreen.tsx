/*
 * Introduces the purchase of further products at the station in three steps, then either starts
 * the scan of the attendant's code or closes the page. It keeps no state.
 */
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {PicturePage} from '@/design/PicturePage'
import {NumberedSteps} from '../payment/resultScreens'
import {scanIslandCode} from './startIslandSale'

/**
 * The order matters, since the steps are shown numbered. The line break in the second one is part
 * of the displayed text.
 */
const steps = [
  'Solicita el producto que quieres',
  'Escanea el código QR entregado\npor el atendedor',
  'Paga en un solo paso',
]

/** Shown before the user adds a product to a refuelling for the first time. */
export const IslandOnboardingScreen = () => (
  <PicturePage
    stays
    picture="onboarding_island.svg"
    title="¿Quieres algo más?"
    bottom={
      <>
        <OrvelButton label="Tal vez después" wide style={OrvelButtonStyle.outlined} onPressed={closeRoute} />
        <OrvelButton label="Escanear QR" wide onPressed={scanIslandCode} />
      </>
    }
  >
    <NumberedSteps steps={steps} />
  </PicturePage>
)
