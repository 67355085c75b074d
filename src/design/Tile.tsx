import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from './palette'
import {Picture} from './Picture'
import {Tap} from './Tap'
import {captionTextStyle12, mediumTextStyle} from './text'
import type {AnyText} from '@/values/records'

type TileProps = {
  picture: string
  /** For line icons. Other pictures keep their colours. */
  pictureColor?: string
  title: AnyText
  /** Shown beside the title. */
  badge?: ReactNode
  text?: ReactNode
  /** Content at the right end. Without it, a tile with `onPress` has an arrow. */
  end?: ReactNode
  onPress?: () => unknown
  /** For a tile in a group of choices: whether it is selected. */
  isChosen?: boolean
  /** Paler, because what the tile describes is over. */
  isFaint?: boolean
  /** Shown below the row. */
  children?: ReactNode
}

/** A framed row: a picture, a title with a text, and content at the right end. */
export function Tile({
  picture,
  pictureColor,
  title,
  badge,
  text,
  end,
  onPress,
  isChosen,
  isFaint,
  children,
}: TileProps) {
  const isChoice = isChosen !== undefined
  const look = [styles.tile, isFaint && styles.faint]
  const content = (
    <>
      <View style={styles.line}>
        <View style={styles.plate}>
          <Picture name={picture} width={24} height={24} color={pictureColor} />
        </View>
        <View style={styles.texts}>
          <View style={styles.title}>
            <Text style={[mediumTextStyle(kitNavyText), styles.name]}>{title}</Text>
            {badge}
          </View>
          {!!text && <Text style={captionTextStyle12(kitGreyText)}>{text}</Text>}
        </View>
        {end ?? (isChoice && <Picture name={markOf(isChosen)} width={24} height={24} />)}
        {!end && !isChoice && onPress && <Picture name="chevron_right.svg" width={20} height={20} color={kitBlue} />}
      </View>
      {children}
    </>
  )
  if (!onPress) return <View style={look}>{content}</View>
  return (
    <Tap role={isChoice ? 'radio' : 'button'} checked={isChosen} onPress={onPress} reach={0} style={look}>
      {content}
    </Tap>
  )
}

const markOf = (isChosen: boolean) =>
  isChosen ? 'lib/assets/radio_button_filled.png' : 'lib/assets/radio_button_unfilled.png'

const styles = StyleSheet.create({
  tile: {
    padding: 16,
    rowGap: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  faint: {borderColor: 'transparent', backgroundColor: kitBannerBlue},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  plate: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  texts: {flex: 1, rowGap: 2},
  title: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  name: {flexShrink: 1, minWidth: 0},
})
