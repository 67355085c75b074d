/*
 * Draws one message of the inbox as a tappable card with title, date and text. Unread messages
 * have a bold title on solid white; read ones have normal weight on a half-transparent background.
 * A tap hands the whole message to `openMailboxMessage`, which takes care of the read mark and the
 * link.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText, kitWhite, withOpacity} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, captionTextStyle12} from '@/design/text'
import type {InboxMessage} from '@/session/inbox/inbox'
import {formatDate} from '@/values/dates'
import {openMailboxMessage, sentAt} from './notifications'

export const NotificationCard = observer(function NotificationCard({message}: {message: InboxMessage}) {
  const {titulo, mensaje, leido} = message.content
  // `undefined` when the time is missing, zero or not a number. The card then leaves out the date,
  // and the title takes the full width.
  const time = sentAt(message)
  return (
    <Tap onPress={() => openMailboxMessage(message)} style={[styles.card, leido && styles.read]}>
      <View style={styles.top}>
        <Text style={[buildTextStyle({color: kitNavyText, size: 14, weight: leido ? 400 : 700}), styles.title]}>
          {titulo}
        </Text>
        {time && <Text style={captionTextStyle12(kitGreyText)}>{formatDate(time, {dateOnly: true})}</Text>}
      </View>
      <Text style={bodyTextStyle14(kitGreyText)}>{mensaje}</Text>
    </Tap>
  )
})

const styles = StyleSheet.create({
  card: {padding: 16, rowGap: 4, borderRadius: 12, backgroundColor: kitWhite},
  read: {backgroundColor: withOpacity(kitWhite, 0.5)},
  top: {flexDirection: 'row', columnGap: 12},
  // In browsers, a long word would push the date out of the card.
  title: {flex: 1, minWidth: 0},
})
