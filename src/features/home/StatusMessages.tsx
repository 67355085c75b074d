/*
 * Shows the messages of the inbox as a strip of tappable cards with a title, a text and an arrow.
 * A single message fills the width, while several become narrower cards. A tap hands the link data
 * of the message to `onOpen`, which by default follows its `url`.
 */
import {StyleSheet, Text, View} from 'react-native'
import {CardRow} from '@/design/lists/CardRow'
import {kitDeepBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle} from '@/design/text'
import {versionOf, type InboxMessage} from '@/session/inbox/inbox'
import {redirectDynamicLink} from '@/session/links'
import {uniqueKeys} from '@/values/repetitions'

/**
 * Fixed, because home has to know how far its content moves when the strip comes or goes, without
 * measuring it. Each text is held to one line for the same reason.
 */
export const stripHeight = 90

type StatusMessagesProps = {
  messages: InboxMessage[]
  /** Default: follows the message's link. */
  onOpen?: (deeplink: Record<string, unknown>) => unknown
}

/** Current messages of the back end, above everything else on home. */
export function StatusMessages({messages, onOpen = followLink}: StatusMessagesProps) {
  const {width} = useScreenSize()
  // On a screen 400 wide a lone card takes all 400. One of several is 374 wide plus a margin of 3
  // on each side, 380 in all, so the edge of the next card shows that there is more.
  const isAlone = messages.length < 2
  const keys = uniqueKeys(messages, versionOf)
  return (
    <CardRow style={styles.strip}>
      {messages.map(({content}, index) => (
        <Tap
          key={keys[index]}
          onPress={() => onOpen(content.deeplink)}
          style={[styles.card, isAlone ? {width} : [{width: width * 0.95 - 6}, styles.oneOfSome]]}
        >
          <View style={styles.texts}>
            <Text numberOfLines={1} style={boldTextStyle(kitWhite)}>
              {content.titulo}
            </Text>
            <Text numberOfLines={1} style={bodyTextStyle14(kitWhite)}>
              {content.mensaje}
            </Text>
          </View>
          <Picture name="status_message_arrow.svg" width={15} height={15} color={kitWhite} />
        </Tap>
      ))}
    </CardRow>
  )
}

/**
 * The link data is untyped, so `url` is checked here. A message without a usable one can be
 * tapped, but nothing happens.
 */
export function followLink({url}: Record<string, unknown>) {
  if (typeof url === 'string' && url) void redirectDynamicLink(url)
}

const styles = StyleSheet.create({
  strip: {height: stripHeight, flexGrow: 0},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    padding: 18,
    backgroundColor: kitDeepBlue,
  },
  oneOfSome: {margin: 3, borderRadius: 5},
  texts: {flex: 1, rowGap: 4},
})
