/*
 * Shows how current the energy figures are: the time of the last answer, or a notice about the
 * failed update. `EnergyStatus` chooses by the store's failure. `LastUpdate` is exported because
 * `EnergyPicture` shows it separately after a failure, when the notice has taken its usual place.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {Notice} from '@/design/notices/Notice'
import {kitBannerBlue, kitBlue} from '@/design/palette'
import {mediumTextStyle12} from '@/design/text'
import {callSupport} from '@/network/support'
import {formatDateEsCl} from '@/values/dates'
import {homeEnergy} from '../HomeEnergyStore'

/** Time of the last update, or the error that prevented a newer one. */
export const EnergyStatus = observer(function EnergyStatus() {
  const {failure, figures} = homeEnergy()
  if (!failure) return <LastUpdate />
  // Only a lost answer with status 500 refers to support; other failures offer a retry, which
  // calls `load` directly and skips the five-minute check.
  if (failure.kind === 'lost' && failure.status === 500) {
    return (
      <Notice kind="error">
        {'Revisa la conexión de red. Si el problema persiste '}
        <InlineLink text="contacta a soporte." onPress={callSupport} />
      </Notice>
    )
  }
  return (
    <Notice kind="warning">
      {'No se puede establecer conexión con el inversor. Revisa la conexión de red. '}
      <InlineLink text="Reintentar" onPress={figures.load} />
    </Notice>
  )
})

export const LastUpdate = observer(function LastUpdate() {
  // Nothing is drawn until there has been an answer.
  const {answeredAt} = homeEnergy().figures
  if (!answeredAt) return null
  // Without the date, yesterday's figures would look like today's.
  const isToday = answeredAt.toDateString() === new Date().toDateString()
  // Calendar days are compared, not hours: at 00:10, figures from 23:10 already carry their date.
  return (
    <Text style={[mediumTextStyle12(kitBlue), styles.chip]}>
      {`Última actualización: ${formatDateEsCl(answeredAt, {pattern: isToday ? 'h:mm a' : 'd MMM, h:mm a'})}`}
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
