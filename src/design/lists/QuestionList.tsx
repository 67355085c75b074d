/*
 * Draws a flat list of questions and leaves the choice of the expanded one to the parent: a tap
 * calls `onOpen`, and the parent passes the new text back as `open`. Each entry only remembers
 * whether its answer is still drawn, so that it can fold up before it is removed.
 */
import {useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '../Heading'
import {ExpandArrow} from '../controls/ExpandArrow'
import {kitCardBorder, kitGreyText, kitNavyText} from '../palette'
import {Tap} from '../Tap'
import {textSize} from '../paint'
import {bodyTextStyle14, mediumTextStyle} from '../text'
import {Unfolding} from '../motion/Unfolding'
import type {AnyText} from '@/values/records'

type Question = {
  /**
   * Serves as the React key and is compared with `open`, so it must be unique in the list.
   */
  question: string
  answer: ReactNode
  /** Heading above the first question of a group. */
  heading?: AnyText
}

type QuestionListProps = {
  questions: Question[]
  /** The expanded question. */
  open: string
  onOpen: (question: string) => unknown
}

/** Frequently asked questions, one of which is expanded. */
export function QuestionList({questions, open, onOpen}: QuestionListProps) {
  return questions.map((entry, index) => (
    <View key={entry.question} style={styles.entry}>
      {!!entry.heading && (
        <Heading size={14} weight={400} color={kitGreyText} style={styles.heading}>
          {entry.heading}
        </Heading>
      )}
      <Entry
        {...entry}
        isOpen={entry.question === open}
        isFirst={index === 0}
        isLast={index === questions.length - 1}
        onPress={() => onOpen(entry.question === open ? '' : entry.question)}
      />
    </View>
  ))
}

const ms = 200

type EntryProps = Question & {isOpen: boolean; isFirst: boolean; isLast: boolean; onPress: () => unknown}

/** An expanded entry has a gap to its neighbours. */
function Entry({question, answer, isOpen, isFirst, isLast, onPress}: EntryProps) {
  // Stays true after `isOpen` has become false, until `onClosed` reports the end of the folding.
  // Without it the answer would vanish at once.
  const [isDrawn, setIsDrawn] = useState(isOpen)
  // Set during rendering, so React renders again before it shows anything. The second condition
  // prevents an endless loop.
  if (isOpen && !isDrawn) setIsDrawn(true)
  // Shared by the gap and the answer, so that both fold at the same pace. The first to finish
  // removes both.
  const unfolding = {isOpen, ms, onClosed: () => setIsDrawn(false)}
  return (
    <>
      {isDrawn && !isFirst && (
        <Unfolding {...unfolding}>
          <View style={styles.gap} />
        </Unfolding>
      )}
      <Tap onPress={onPress} expanded={isOpen} reach={0} style={styles.question}>
        <Text style={[mediumTextStyle(kitNavyText), styles.text]}>{question}</Text>
        <ExpandArrow isOpen={isOpen} picture="icon_dropdown_arrow.svg" />
      </Tap>
      {isDrawn && (
        <Unfolding {...unfolding}>
          <View style={[styles.answer, !isLast && styles.apart]}>
            <Text style={[bodyTextStyle14(kitGreyText), {lineHeight: textSize(20)}]}>{answer}</Text>
          </View>
        </Unfolding>
      )}
    </>
  )
}

/**
 * `apart` comes after `answer` in the style list and replaces its 16 by 32, except in the last
 * entry, which has no neighbour below.
 */
const styles = StyleSheet.create({
  entry: {borderBottomWidth: 1, borderColor: kitCardBorder},
  heading: {marginTop: 32, marginBottom: 8},
  question: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 48, paddingVertical: 14},
  text: {flex: 1},
  gap: {height: 16},
  answer: {paddingBottom: 16},
  apart: {paddingBottom: 32},
})
