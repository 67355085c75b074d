import {Text} from 'react-native'
import {closeRoute, openRoute, openRoutes, replaceRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitNavyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {subtitleTextStyle} from '@/design/text'
import {returnHome} from '@/session/home'

/** Shown after a code was redeemed. For a code from a link it stays on the stack below the coupons. */
export function CouponReadyScreen({route}: {route: {params?: {isFromLink: boolean}}}) {
  const openCoupons = () => {
    if (route.params?.isFromLink) return openRoute('/coupons')
    // Replaces the coupons from which the user has opened the form, too.
    if (openRoutes().at(-2)?.name === '/coupons') closeRoute()
    replaceRoute('/coupons')
  }
  return (
    <PicturePage
      picture="lib/assets/svg/ok_alert_circle.svg"
      title="¡Tu cupón está listo!"
      text={
        <>
          Para verlo y usarlo, selecciona{'\n'}
          <Text style={subtitleTextStyle({color: kitNavyText})}>"Mis cupones"</Text>
        </>
      }
      bottom={
        <>
          <OrvelButton label="Ir al inicio" wide style={OrvelButtonStyle.text} onPressed={() => returnHome()} />
          <OrvelButton label="Mis cupones" wide onPressed={openCoupons} />
        </>
      }
    />
  )
}
