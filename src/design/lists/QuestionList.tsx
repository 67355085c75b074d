import {useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {ExpandArrow} from '../controls/ExpandArrow'
import {kitCardBorder, kitGreyText, kitNavyText} from '../palette'
import {Tap} from '../Tap'
import {scaledText} from '../screen'
import {bodyTextStyle14, mediumTextStyle} from '../text'
import {Unfolding} from '../motion/Unfolding'

type Question = {
  question: string
  answer: ReactNode
  /** Stands above it, where another kind of questions begins. */
  heading?: string
}

type QuestionListProps = {
  questions: Question[]
  /** The question whose answer is to be seen. */
  open: string
  onOpen: (question: string) => unknown
}

/** Questions that open one at a time. */
export function QuestionList({questions, open, onOpen}: QuestionListProps) {
  return questions.map(entry => (
    <View key={entry.question} style={styles.entry}>
      {!!entry.heading && (
        <Text role="heading" style={[bodyTextStyle14(kitGreyText), styles.heading]}>
          {entry.heading}
        </Text>
      )}
      <Entry
        {...entry}
        isOpen={entry.question === open}
        onPress={() => onOpen(entry.question === open ? '' : entry.question)}
      />
    </View>
  ))
}

const ms = 200

function Entry({question, answer, isOpen, onPress}: Question & {isOpen: boolean; onPress: () => unknown}) {
  const [isDrawn, setIsDrawn] = useState(isOpen)
  if (isOpen && !isDrawn) setIsDrawn(true)
  return (
    <>
      <Tap onPress={onPress} expanded={isOpen} reach={0} style={styles.question}>
        <Text style={[mediumTextStyle(kitNavyText), styles.text]}>{question}</Text>
        <ExpandArrow isOpen={isOpen} picture="icon_dropdown_arrow.svg" />
      </Tap>
      {isDrawn && (
        <Unfolding isOpen={isOpen} ms={ms} onClosed={() => setIsDrawn(false)}>
          <View style={styles.answer}>
            <Text style={[bodyTextStyle14(kitGreyText), {lineHeight: scaledText(20)}]}>{answer}</Text>
          </View>
        </Unfolding>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  entry: {borderBottomWidth: 1, borderColor: kitCardBorder},
  heading: {marginTop: 32, marginBottom: 8},
  question: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 48, paddingVertical: 14},
  text: {flex: 1},
  answer: {paddingBottom: 16},
})
