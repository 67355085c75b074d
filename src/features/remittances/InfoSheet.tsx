/*
 * Builds a bottom sheet from a title and optional parts, and leaves out each part that is empty.
 * The sheet can be used with buttons of the caller's choice, or opened through a helper that
 * supplies a single button to dismiss it. Closing carries no answer in either case.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle16} from '@/design/text'
import type {AnyText} from '@/values/records'

type InfoSheetContent = {
  /** The URL of a picture from the back end. Ignored when it is empty. */
  image?: AnyText
  /** Shown without `image`. */
  picture?: string
  overline?: AnyText
  /**
   * The one part that is required.
   */
  title: AnyText
  text?: AnyText
  /**
   * Each text is also the React key of its line, so the texts of one sheet must differ.
   */
  bullets?: string[]
  footer?: AnyText
}

/**
 * `answer?: never` lets `onClose` be called without an argument only: the sheet can be closed but
 * cannot answer anything.
 */
type InfoSheetProps = InfoSheetContent & {onClose: (answer?: never) => void; buttons: ReactNode}

/** Explains something, with buttons for what the user can do about it. */
export function InfoSheet({onClose, buttons, ...content}: InfoSheetProps) {
  // Below, a filled `image` wins over `picture`, and without both nothing is drawn. The `!!` turns
  // an empty string into `false`, since React Native fails on a bare string outside a `Text`.
  const {image, picture, overline, title, text, bullets = [], footer} = content
  const grey = bodyTextStyle16(kitGreyText)
  return (
    <Sheet onClose={onClose} style={styles.sheet}>
      <View style={styles.header}>
        <SheetHeader />
      </View>
      {image ? (
        <NetworkImage url={image} fit="contain" loading={imageGround} style={styles.image} />
      ) : (
        !!picture && <Picture name={picture} width={48} height={48} />
      )}
      {!!overline && <Text style={grey}>{overline}</Text>}
      <Heading size={24} style={styles.text}>
        {title}
      </Heading>
      {!!text && <Text style={[grey, styles.text]}>{text}</Text>}
      {bullets.length > 0 && (
        <View style={styles.bullets}>
          {bullets.map(bullet => (
            <View key={bullet} style={styles.bullet}>
              <Text style={grey}>•</Text>
              <Text style={[grey, styles.line]}>{bullet}</Text>
            </View>
          ))}
        </View>
      )}
      {!!footer && <Text style={[grey, styles.text]}>{footer}</Text>}
      <View style={styles.buttons}>{buttons}</View>
    </Sheet>
  )
}

/**
 * Returns what `ask` gives without waiting, so callers may ignore it or await its `answered`.
 */
export const showInfoSheet = (content: InfoSheetContent) =>
  ask(
    close => (
      <InfoSheet
        {...content}
        onClose={close}
        buttons={<OrvelButton label="Entendido" wide onPressed={() => close()} />}
      />
    ),
    'sheet',
  )

/**
 * The sheet centres its children at their own width; header, bullets and buttons opt out with
 * `stretch` to span it.
 */
const styles = StyleSheet.create({
  sheet: {alignItems: 'center', rowGap: 12, padding: 24},
  header: {alignSelf: 'stretch'},
  image: {width: 107, height: 80, borderRadius: 16},
  text: {textAlign: 'center'},
  bullets: {alignSelf: 'stretch', rowGap: 4},
  bullet: {flexDirection: 'row', columnGap: 8, paddingLeft: 8},
  line: {flex: 1},
  buttons: {alignSelf: 'stretch', rowGap: 12, marginTop: 12},
})
