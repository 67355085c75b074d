import {observable} from 'mobx'
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitCardBorder, kitGreyText, kitNavyText} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Screen} from '../../design/Screen'
import {Tap} from '../../design/Tap'
import {buildTextStyle} from '../../design/text'
import {AmplitudService} from '../../platform/analytics'
import {perUser} from '../../session/perUser'
import {questions} from './questions'

/** Who comes back finds the answer that they were reading. */
const reading = perUser(() => observable({question: ''}))

export function CarbonFaqPage() {
  return (
    <Screen>
      <Text role="heading" style={[buildTextStyle({color: kitNavyText, size: 20, weight: 700}), styles.heading]}>
        Preguntas frecuentes
      </Text>
      {questions.map(entry => (
        <Entry key={entry.question} {...entry} />
      ))}
    </Screen>
  )
}

const Entry = observer(function Entry({question, answer}: (typeof questions)[number]) {
  const isOpen = reading().question === question
  const toggle = () => {
    reading().question = isOpen ? '' : question
    if (!isOpen) void AmplitudService.logEvent('aperturaPreguntaCompHuella', {pregunta: question})
  }
  return (
    <View style={styles.entry}>
      <Tap onPress={toggle} expanded={isOpen} style={styles.question}>
        <Text style={[buildTextStyle({color: kitNavyText, size: 14, weight: 500}), styles.text]}>{question}</Text>
        <View style={{transform: [{rotate: isOpen ? '270deg' : '90deg'}]}}>
          <Picture name="icon_right_arrow.svg" size={20} />
        </View>
      </Tap>
      {isOpen && (
        <Text style={[buildTextStyle({color: kitGreyText, size: 14}), styles.answer]}>{answer.join('\n\n')}</Text>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  heading: {marginBottom: 8},
  entry: {borderBottomWidth: 1, borderColor: kitCardBorder},
  question: {flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingVertical: 16},
  text: {flex: 1},
  answer: {paddingBottom: 16, lineHeight: 20},
})
