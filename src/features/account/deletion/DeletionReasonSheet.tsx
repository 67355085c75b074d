import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitBlue, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Sheet} from '../../../design/Sheet'
import {Tap} from '../../../design/Tap'
import {buildTextStyle} from '../../../design/text'
import {deletionReasons} from './AccountDeletionController'

export function DeletionReasonSheet({onAnswer}: {onAnswer: (reason?: string) => void}) {
  return (
    <Sheet onClose={onAnswer} style={styles.sheet}>
      <View style={styles.top}>
        <Text role="heading" style={buildTextStyle({color: kitNavyText, weight: 700})}>
          Motivo
        </Text>
        <Tap onPress={() => onAnswer()} label="Cerrar" reach={6} style={styles.close}>
          <Picture name="chevron_down.svg" width={20} height={20} color={kitBlue} />
        </Tap>
      </View>
      {deletionReasons.map(reason => (
        <DeletionReasonTile key={reason} reason={reason} onPress={() => onAnswer(reason)} />
      ))}
    </Sheet>
  )
}

function DeletionReasonTile({reason, onPress}: {reason: string; onPress: () => void}) {
  return (
    <Tap onPress={onPress} style={styles.tile}>
      <Text style={buildTextStyle({color: kitNavyText, size: 14})}>{reason}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 12},
  top: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  close: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  tile: {padding: 16, borderRadius: 12, backgroundColor: kitBannerBlue},
})
