/*
 * Draws a row of tappable cells with a row of captions below. The parent holds the rating; a tap
 * only reports the cell's index through `onSelect`.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText} from './palette'
import {Tap} from './Tap'
import {captionTextStyle12} from './text'

type StarRatingRowProps = {
  captions: string[]
  /** How many cells are filled. */
  rating: number
  count: number
  filledCellView: ReactNode
  emptyCellView: ReactNode
  /** Told the place of the tapped cell, from 0. */
  onSelect: (index: number) => unknown
}

/**
 * `rating` counts from 1, but `onSelect` gets an index from 0. With a rating of 3 out of 5, cells
 * 0 to 2 are filled and only cell 2 is checked; tapping the fourth cell reports 3. A rating of 0
 * checks none.
 */
export function StarRatingRow({captions, rating, count, filledCellView, emptyCellView, onSelect}: StarRatingRowProps) {
  const cells = Array.from({length: count}, (_, index) => index)
  return (
    <View style={styles.column}>
      <View role="radiogroup" style={styles.row}>
        {cells.map(index => (
          <Tap
            key={index}
            role="radio"
            label={captions[index] || `${index + 1} de ${count}`}
            checked={index + 1 === rating}
            onPress={() => onSelect(index)}
            style={styles.cell}
          >
            {index < rating ? filledCellView : emptyCellView}
          </Tap>
        ))}
      </View>
      <View aria-hidden style={styles.row}>
        {cells.map(index => (
          <Text key={index} style={[captionTextStyle12(kitGreyText), styles.caption]}>
            {captions[index]}
          </Text>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  column: {paddingHorizontal: 10},
  row: {flexDirection: 'row'},
  cell: {flex: 1, minHeight: 40, alignItems: 'center', justifyContent: 'center'},
  caption: {flex: 1, textAlign: 'center'},
})
