import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle16} from '@/design/text'

type AdviceSheetProps = {
  onClose: () => void
  picture?: string
  /** Shows a close button at the top right. */
  hasClose?: boolean
  title: string
  text: string
  /** The label of the second button, if there is one. */
  leaveLabel?: string
  onLeave?: () => unknown
  label: string
  onPress: () => unknown
}

/** Tells the user what is missing, with a button that leads to it. */
export function AdviceSheet({onClose, picture, hasClose, title, text, ...buttons}: AdviceSheetProps) {
  return (
    <Sheet onClose={onClose} radius={24} style={styles.sheet}>
      {hasClose && (
        <View style={styles.close}>
          <CloseControl on="sheet" />
        </View>
      )}
      {!!picture && (
        <View style={styles.picture}>
          <Picture name={picture} height={140} />
        </View>
      )}
      <Heading size={20} style={styles.title}>
        {title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
      {!!buttons.leaveLabel && (
        <View style={styles.leave}>
          <OrvelButton label={buttons.leaveLabel} style={OrvelButtonStyle.text} wide onPressed={buttons.onLeave} />
        </View>
      )}
      <OrvelButton label={buttons.label} wide onPressed={buttons.onPress} />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {alignItems: 'center', paddingHorizontal: 24, paddingTop: 32, paddingBottom: 24},
  close: {position: 'absolute', top: 20, right: 20, zIndex: 1},
  picture: {marginBottom: 24},
  title: {textAlign: 'center'},
  text: {marginTop: 8, marginBottom: 24, textAlign: 'center'},
  leave: {alignSelf: 'stretch', marginBottom: 8},
})
