/*
 * Shows a rating as a row of equally wide cells that act as one radio group. The caller owns the
 * rating: a tap only reports an index, and the cells change when a new `rating` comes in.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from './ChoiceGroup'
import {kitGreyText} from '../palette'
import {Tap} from '../Tap'
import {captionTextStyle12} from '../text'

type StarRatingRowProps = {
  /** What the user rates, for screen readers. */
  label: string
  /**
   * One per cell, in order. A cell with a missing or empty caption is read out by its position,
   * such as "2 de 5".
   */
  captions: string[]
  /** Number of filled cells. */
  rating: number
  count: number
  filledCellView: ReactNode
  emptyCellView: ReactNode
  /** Called with the index of the tapped cell. */
  onSelect: (index: number) => unknown
}

export function StarRatingRow({
  label,
  captions,
  rating,
  count,
  filledCellView,
  emptyCellView,
  onSelect,
}: StarRatingRowProps) {
  // Indexes start at 0 and ratings at 1. With a rating of 3 out of 5, cells 0 to 2 are filled and
  // cell 2 is the checked one. Tapping the fourth cell reports 3, which stands for a rating of 4.
  const cells = Array.from({length: count}, (_, index) => index)
  return (
    <ChoiceGroup label={label} style={styles.row}>
      {cells.map(index => (
        <Tap
          key={index}
          role="radio"
          label={captions[index] || `${index + 1} de ${count}`}
          checked={index + 1 === rating}
          onPress={() => onSelect(index)}
          style={styles.cell}
        >
          <View style={styles.picture}>{index < rating ? filledCellView : emptyCellView}</View>
          <Text aria-hidden style={[captionTextStyle12(kitGreyText), styles.caption]}>
            {captions[index]}
          </Text>
        </Tap>
      ))}
    </ChoiceGroup>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', paddingHorizontal: 10},
  cell: {flex: 1},
  picture: {minHeight: 40, alignItems: 'center', justifyContent: 'center'},
  caption: {textAlign: 'center'},
})
