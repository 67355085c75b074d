import {Text} from 'react-native'
import {replaceRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitNavyText} from '../../../design/palette'
import {PicturePage} from '../../../design/PicturePage'
import {subtitleTextStyle} from '../../../design/text'
import {returnHome} from '../../../session/home'

export function CouponReadyScreen() {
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
          <OrvelButton label="Mis cupones" wide onPressed={() => replaceRoute('/coupons')} />
        </>
      }
    />
  )
}
