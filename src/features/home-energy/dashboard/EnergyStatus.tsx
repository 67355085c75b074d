import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {OrvelInfoBanner} from '../../../design/notices/OrvelInfoBanner'
import {kitBannerBlue, kitBlue, kitNavyText} from '../../../design/palette'
import {captionTextStyle12, mediumTextStyle12} from '../../../design/text'
import {callSupport} from '../../../network/support'
import {formatDateEsCl} from '../../../values/dates'
import {homeEnergy} from '../HomeEnergyStore'

/** How old the figures are, or why there are no newer ones. */
export const EnergyStatus = observer(function EnergyStatus() {
  const {error, lastRequestAt} = homeEnergy()
  const text = captionTextStyle12(kitNavyText)
  if (error?.statusCode === '500') {
    return (
      <OrvelInfoBanner iconName="error_circle.svg" backgroundColor="#FDECEC">
        <Text role="link" onPress={callSupport} style={text}>
          Revisa la conexión de red. Si el problema persiste
          <Text style={mediumTextStyle12(kitBlue)}> contacta a soporte.</Text>
        </Text>
      </OrvelInfoBanner>
    )
  }
  if (error) {
    return (
      <OrvelInfoBanner iconName="alert_triangle.svg" backgroundColor="#FFF6E0">
        <Text style={text}>No se puede establecer conexión con el inversor. Revisa la conexión de red.</Text>
      </OrvelInfoBanner>
    )
  }
  if (!lastRequestAt) return null
  return (
    <Text style={[captionTextStyle12(kitBlue), styles.chip]}>
      {`Última actualización: ${formatDateEsCl(lastRequestAt, {pattern: 'h:mm a'})}`}
    </Text>
  )
})

const styles = StyleSheet.create({
  chip: {
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 14,
    overflow: 'hidden',
    backgroundColor: kitBannerBlue,
  },
})
