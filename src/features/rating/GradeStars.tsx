/*
 * Draws a row of stars for a grade in two forms: with `onSelect` a control that reports a new
 * grade, without it a read-only image whose label reads like "3 de 7". Both forms draw `Star`, so
 * they share its pictures and its fade. The caller owns the grade and has to pass the new one back
 * in.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {StarRatingRow} from '@/design/controls/StarRatingRow'
import {captionTextStyle12} from '@/design/text'
import {Fading} from './Fading'

type GradeStarsProps = {
  grade: number
  /** A text for each star. There are as many stars as captions. */
  captions?: string[]
  /** Called with the grade, from 1. Without it the stars are read-only. */
  onSelect?: (grade: number) => unknown
  pictures?: {on: string; off: string}
}

const surveyStars = {on: 'lib/assets/svg/evaluation_star_on.svg', off: 'lib/assets/svg/evaluation_star_off.svg'}

const upToSeven = ['1', '2', '3', '4', '5', '6', '7']

export function GradeStars({grade, captions = upToSeven, onSelect, pictures = surveyStars}: GradeStarsProps) {
  // The control counts its stars from 0 and grades start at 1, so a tap on index 4 is reported as
  // grade 5.
  if (onSelect) {
    return (
      <StarRatingRow
        label="Evaluación"
        captions={captions}
        count={captions.length}
        rating={grade}
        filledCellView={<Star isOn pictures={pictures} />}
        emptyCellView={<Star isOn={false} pictures={pictures} />}
        onSelect={index => onSelect(index + 1)}
      />
    )
  }
  // Grade 3 lights the indexes 0, 1 and 2; grade 0 lights none. The captions are also the keys, so
  // they must differ from each other.
  return (
    <View role="img" aria-label={`${grade} de ${captions.length}`} style={styles.row}>
      {captions.map((caption, index) => (
        <View key={caption} style={styles.cell}>
          <Star isOn={index < grade} pictures={pictures} />
          <Text style={captionTextStyle12(kitGreyText)}>{caption}</Text>
        </View>
      ))}
    </View>
  )
}

type StarProps = {isOn: boolean; pictures: {on: string; off: string}}

/**
 * The unlit picture stays in place and the lit one fades over it. The offsets of 5 in `light`
 * match the padding of `star`; change them together.
 */
function Star({isOn, pictures}: StarProps) {
  return (
    <View style={styles.star}>
      <Picture name={pictures.off} width={30} height={30} fit="cover" />
      <Fading isShown={isOn} style={styles.light}>
        <Picture name={pictures.on} width={30} height={30} fit="cover" />
      </Fading>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', paddingHorizontal: 10},
  cell: {flex: 1, alignItems: 'center'},
  star: {padding: 5},
  light: {position: 'absolute', top: 5, left: 5},
})
