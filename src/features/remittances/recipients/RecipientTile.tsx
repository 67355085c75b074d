import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import type {DestinationMode} from '@/values/enumerations'
import {fullName, RecipientAvatar} from '../parts'
import type {Recipient} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {fieldKeys} from './RecipientForm'

const modalities: Record<DestinationMode, string> = {
  bankAccount: 'Transferencia',
  mobileWallet: 'Wallet',
  cashPickup: 'Retiro en efectivo',
}

type RecipientTileProps = {
  recipient: Recipient
  onPress?: () => unknown
  /** Nothing can be sent there now. */ isFaded?: boolean
}

export const RecipientTile = observer(function RecipientTile({recipient, onPress, isFaded}: RecipientTileProps) {
  const {nombre_destinatario, apellido_destinatario, moneda_destino, modalidad_destinatario, datos_formulario} =
    recipient
  const account = datos_formulario.bancario.find(({key}) => key === fieldKeys.account)?.value
  const small = captionTextStyle12(kitGreyText)
  const content = (
    <>
      <RecipientAvatar
        names={[nombre_destinatario, apellido_destinatario]}
        flag={remittances().optionOf(recipient)?.logo ?? ''}
      />
      <View style={styles.texts}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>
          {fullName(nombre_destinatario, apellido_destinatario)}
        </Text>
        <View style={styles.line}>
          <Text style={mediumTextStyle12(kitNavyText)}>{moneda_destino}</Text>
          {modalidad_destinatario && <Text style={small}>{modalities[modalidad_destinatario]}</Text>}
        </View>
        {!!account && <Text style={small}>{`N° ${account}`}</Text>}
      </View>
    </>
  )
  const look = [styles.tile, isFaded && styles.faded]
  if (!onPress) return <View style={look}>{content}</View>
  return (
    <Tap onPress={onPress} reach={0} style={look}>
      {content}
    </Tap>
  )
})

const styles = StyleSheet.create({
  tile: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 16,
    padding: 12,
    borderRadius: 12,
    backgroundColor: kitWhite,
  },
  faded: {opacity: 0.3},
  texts: {flex: 1, rowGap: 2},
  line: {flexDirection: 'row', columnGap: 4},
})
