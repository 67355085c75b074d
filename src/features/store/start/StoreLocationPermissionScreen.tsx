/*
 * Asks for the location permission, and offers the scanner as a way on without it. Both buttons
 * report their click first, so a press is counted whatever follows. The scanner takes the place of
 * this page, while `requestLocation` decides by the user's answer which page comes next.
 */
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {tagFunnel} from '@/platform/analytics'
import {showAppUpdateDialog} from '@/session/appUpdate'
import {openGenericScanner} from '@/features/scanner'
import {requestLocation} from './findStore'

/**
 * The component name starts with a small letter, but `boton_cta` keeps the capital:
 * 'EscanearTienda' gives `tinCliUbi_boton_escanearTienda`.
 */
const logClick = (button: 'EscanearTienda' | 'ActivarUbicacion') =>
  tagFunnel('boton_clic', 'tinCliUbi', {
    componenteUi_nombre: `tinCliUbi_boton_${button.charAt(0).toLowerCase()}${button.slice(1)}`,
    boton_cta: button,
  })

export function StoreLocationPermissionScreen() {
  const scan = () => {
    logClick('EscanearTienda')
    // When the update dialog is shown, this page stays open beneath it and the scanner doesn't
    // start.
    if (showAppUpdateDialog()) return undefined
    closeRoute()
    return openGenericScanner()
  }
  const allow = useBusyGuard(() => {
    logClick('ActivarUbicacion')
    return requestLocation()
  })
  return (
    <PicturePage
      picture="tindra_illustration.svg"
      hasCross
      title={'¿Que tiendas están cerca\npara retirar o delivery?'}
      text={'Habilita tus permisos de geolocalización\npara acceder a tu ubicación y recomendarte\ntiendas cercanas.'}
      bottom={
        <>
          <OrvelButton label="Escanear tienda" style={OrvelButtonStyle.text} wide onPressed={scan} />
          <OrvelButton label="Activar ubicación" wide onPressed={allow} />
        </>
      }
    />
  )
}
