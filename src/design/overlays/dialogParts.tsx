/*
 * Supplies the building blocks of a dialog: a close control, a picture, a title and a message. The
 * close control takes its function from `CloseContext`, so it closes the dialog around it and not
 * simply the top one; the other parts only display what they are given.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '../Heading'
import {CloseControl} from '../controls/CloseControl'
import {useClose} from './closing'
import {messageRole} from '../notices/messageRole'
import {kitGreyText} from '../palette'
import {Picture} from '../Picture'
import {bodyTextStyle16} from '../text'
import type {AnyText} from '@/values/records'

/** Closes its dialog, then runs its action. */
export function DialogCloseButton({onClose}: {onClose?: () => unknown}) {
  const close = useClose()
  const press = () => {
    // Closing comes first, so a page or dialog that the action opens is not there yet when this
    // one closes.
    close()
    return onClose?.()
  }
  return (
    <View style={styles.close}>
      <CloseControl on="sheet" onPress={press} />
    </View>
  )
}

export function DialogImage({asset}: {asset: string}) {
  return <Picture name={asset} width={72} height={72} fit="cover" />
}

export function DialogTitle({text}: {text: AnyText}) {
  return (
    <Heading size={20} style={styles.title}>
      {text}
    </Heading>
  )
}

/**
 * `isFirst` affects only the role for screen readers, not the look.
 */
export function DialogMessage({text, isFirst}: {text: AnyText; isFirst?: boolean}) {
  return (
    <Text role={messageRole({isFirst})} style={[bodyTextStyle16(kitGreyText), styles.message]}>
      {text}
    </Text>
  )
}

const styles = StyleSheet.create({
  close: {alignSelf: 'flex-end'},
  title: {textAlign: 'center', marginBottom: 8},
  message: {textAlign: 'center', marginBottom: 40},
})
