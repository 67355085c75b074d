/*
 * Shows the messages of the shared inbox, newest first, with a filter for read and unread ones.
 * Opening the screen loads the messages again, while those already in `inboxState` stay visible.
 * The list is filtered and sorted on each render, and only its first `drawn` rows are created;
 * scrolling lets that number grow. When nothing is left to show, `isKnown` decides between the
 * empty page and the state of the loading.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import {kitBlue, kitDisabledFill, kitDisabledText, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, titleTextStyle16} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {inboxState, versionOf} from '@/session/inbox/inbox'
import {fetchInAppMessages} from '@/session/inbox/inboxApi'
import {uniqueKeys} from '@/values/repetitions'
import {askNotificationFilter} from './askNotificationFilter'
import {NotificationCard} from './NotificationCard'
import {filterMailboxMessages, type NotificationFilter} from './notifications'

export const NotificationCentreScreen = observer(function NotificationCentreScreen() {
  const [filter, setFilter] = useState<NotificationFilter>('date')
  const {drawn, follow} = useGrowingList()
  const {bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  // `isKnown` tells an empty inbox from one that was never loaded. The loading or error view
  // appears only when nothing is shown and the inbox is unknown, so a failed reload does not hide
  // messages that are already there.
  const {mailboxMessages, isKnown} = inboxState
  // Loads the messages again: since home was loaded, some may have arrived, or may have been read on another phone.
  const loaded = useLoadable(fetchInAppMessages)
  // Filtering comes before the cut to `drawn` rows, so that the rows are counted within the chosen
  // filter.
  const shown = filterMailboxMessages(filter, mailboxMessages)
  // Keys are made for the whole filtered list. The drawn part starts at row 0, so `keys[index]`
  // belongs to the message at the same index.
  const keys = uniqueKeys(shown, versionOf)

  // The empty dependency list ties the visit's event and in-app message to the opening of the
  // screen; a change of filter or new messages don't repeat them.
  useEffect(() => {
    firebaseGenericTag('centroNotificacion', {id_equipo: getDeviceId()})
    triggerInAppMessage('centroNotificacion')
  }, [])

  // The button receives this function while the mailbox has any message, even if the current
  // filter shows none. If it depended on `shown`, a user with no read messages who chose "Leído"
  // could not get back.
  const chooseFilter = async () => {
    const chosen = await askNotificationFilter(filter)
    // Without a choice the result is `undefined`, and the current filter stays.
    if (chosen) setFilter(chosen)
  }

  // The page brings its own `ScrollView`, which needs the scroll events, so `Screen` neither
  // scrolls nor adds a margin. The bottom inset goes into the content's padding: an inset of 34
  // gives 58.
  return (
    <Screen
      title="Notificaciones"
      background={kitDisabledFill}
      scrolls={false}
      margin={0}
      action={<FilterButton onPress={mailboxMessages.length ? chooseFilter : undefined} />}
    >
      <ScrollView
        // Another filter starts at the top.
        key={filter}
        onScroll={event => follow(event, shown.length)}
        scrollEventThrottle={32}
        contentContainerStyle={[styles.page, {paddingBottom: bottom + 24}]}
      >
        {shown.slice(0, drawn).map((message, index) => (
          <NotificationCard key={keys[index]} message={message} />
        ))}
        {!shown.length &&
          (isKnown ? (
            <NoNotifications />
          ) : (
            <Loaded of={loaded} title="No pudimos cargar tus notificaciones">
              {() => null}
            </Loaded>
          ))}
      </ScrollView>
    </Screen>
  )
})

/**
 * Without `onPress` the icon takes the disabled colour, which happens while the mailbox is empty.
 */
function FilterButton({onPress}: {onPress?: () => unknown}) {
  return (
    <Tap onPress={onPress} label="Filtrar" reach={8}>
      <Picture
        name="lib/assets/notifications_message_filter.png"
        width={24}
        height={24}
        color={onPress ? kitBlue : kitDisabledText}
      />
    </Tap>
  )
}

function NoNotifications() {
  return (
    <View style={styles.empty}>
      <Picture name="lib/assets/no_notifications_available.png" width={200} height={160} />
      <Text style={[titleTextStyle16(kitNavyText), styles.title]}>No tienes notificaciones</Text>
      <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
        Te avisaremos cuando tengamos algo nuevo para ti por estos lados.
      </Text>
    </View>
  )
}

/**
 * `flexGrow` makes the content at least as high as the view, which gives the empty page the height
 * in which to centre itself. A longer list still grows and scrolls.
 */
const styles = StyleSheet.create({
  page: {flexGrow: 1, rowGap: 12, paddingTop: 8, paddingHorizontal: 24},
  empty: {flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 56},
  title: {marginTop: 24, textAlign: 'center'},
  text: {marginTop: 8, textAlign: 'center'},
})
