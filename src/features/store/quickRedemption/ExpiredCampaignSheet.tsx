import {StyleSheet, Text, View} from 'react-native'
import {openRoute} from '../../../design/navigation'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Sheet} from '../../../design/Sheet'
import {buildTextStyle} from '../../../design/text'
import {firebaseGenericTag} from '../../../platform/analytics'
import type {RedeemType} from '../../../values/enumerations'

const texts: Record<RedeemType, {title: string; text: string; leaveLabel: string}> = {
  coupon: {
    title: 'Tu cupón ha expirado',
    text: 'El cupón ya no se encuentra\ndisponible por fecha de vencimiento',
    leaveLabel: 'Aceptar',
  },
  promotion: {
    title: 'Esta promoción ha expirado',
    text: 'La promoción no se encuentra\ndisponible en estos momentos',
    leaveLabel: 'Ir al inicio',
  },
}

export const expiredCampaign = (id: string) => ({
  funnel_nombre: 'tieTxCan',
  componenteUi_nombre: 'tieTxCan_modalCampanaExpirada',
  campana_id: id,
})

/** Where a link leads whose coupon or promotion is gone. */
export function ExpiredCampaignSheet({kind, id, onClose}: {kind: RedeemType; id: string; onClose: () => void}) {
  const {title, text, leaveLabel} = texts[kind]
  const leave = (button: 'boton1' | 'boton2') => {
    onClose()
    firebaseGenericTag('modal_informacion_clic', {...expiredCampaign(id), boton_cta: button})
  }
  return (
    <Sheet onClose={onClose} radius={24} style={styles.sheet}>
      <Text role="heading" style={[buildTextStyle({color: kitNavyText, size: 20, weight: 700}), styles.text]}>
        {title}
      </Text>
      <Text style={[buildTextStyle({color: kitGreyText}), styles.text]}>{text}</Text>
      <View style={styles.buttons}>
        <OrvelButton
          label={leaveLabel}
          style={kind === 'promotion' ? OrvelButtonStyle.text : undefined}
          wide
          onPressed={() => leave('boton1')}
        />
        {kind === 'promotion' && (
          <OrvelButton
            label="Ver promociones disponibles"
            wide
            onPressed={() => {
              leave('boton2')
              openRoute('/promotions')
            }}
          />
        )}
      </View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 32, paddingBottom: 24, rowGap: 8},
  text: {textAlign: 'center'},
  buttons: {marginTop: 24, rowGap: 8},
})
