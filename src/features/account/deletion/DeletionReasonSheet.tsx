/*
 * Offers the deletion reasons as tiles and hands the tapped one to whoever opened the sheet. It
 * stores nothing itself: the page that asked puts the answer into the form.
 */
import {StyleSheet, Text} from 'react-native'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {deletionReasons} from './AccountDeletionController'

/**
 * `onAnswer` also serves as the close handler, which is why its reason is optional: closing is an
 * answer without a choice.
 */
export function DeletionReasonSheet({onAnswer}: {onAnswer: (reason?: string) => void}) {
  return (
    <Sheet onClose={onAnswer} style={styles.sheet}>
      <SheetHeader title="Motivo" icon="chevron_down.svg" />
      {deletionReasons.map(reason => (
        <DeletionReasonTile key={reason} reason={reason} onPress={() => onAnswer(reason)} />
      ))}
    </Sheet>
  )
}

function DeletionReasonTile({reason, onPress}: {reason: string; onPress: () => void}) {
  return (
    <Tap onPress={onPress} style={styles.tile}>
      <Text style={bodyTextStyle14(kitNavyText)}>{reason}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 12},
  tile: {padding: 16, borderRadius: 12, backgroundColor: kitBannerBlue},
})
