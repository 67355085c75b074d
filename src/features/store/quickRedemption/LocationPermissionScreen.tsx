/*
 * Explains why the location is needed before it is requested. Refusing closes the page, while
 * going on hands over to requestQuickRedeemLocation, which decides what happens next.
 */
import {closeRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {logPermissionClick} from './quickRedemptionEvents'
import {requestQuickRedeemLocation} from './startQuickRedemption'

export function LocationPermissionScreen() {
  const refuse = () => {
    closeRoute()
    logPermissionClick('boton1')
  }
  // The promise of the request is returned and not dropped, so that the guard can wait for its end
  // before it accepts another tap.
  const goOn = useBusyGuard(() => {
    logPermissionClick('boton2')
    return requestQuickRedeemLocation()
  })
  return (
    <PicturePage
      picture="request_user_location.svg"
      title={'Permite la ubicación para\ndetectar tu tienda de canje'}
      text={'Permite la ubicación de GPS para identificar\ntu tienda y ofrecerte una experiencia de\n canje rápido'}
      bottom={
        <>
          <OrvelButton label="No permitir" style={OrvelButtonStyle.text} wide onPressed={refuse} />
          <OrvelButton label="Continuar" wide onPressed={goOn} />
        </>
      }
    />
  )
}
