import {observable} from 'mobx'
import {observer} from 'mobx-react-lite'
import {Text} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {QuestionList} from '@/design/lists/QuestionList'
import {Screen} from '@/design/Screen'
import {titleTextStyle20} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {perUser} from '@/session/perUser'
import {questions} from './questions'

/** Who comes back finds the answer that they were reading. */
const reading = perUser(() => observable({question: ''}))

export const CarbonFaqPage = observer(function CarbonFaqPage() {
  const open = (question: string) => {
    reading().question = question
    if (question) void AmplitudService.logEvent('aperturaPreguntaCompHuella', {pregunta: question})
  }
  return (
    <Screen>
      <Text role="heading" style={titleTextStyle20(kitNavyText)}>
        Preguntas frecuentes
      </Text>
      <QuestionList questions={questions} open={reading().question} onOpen={open} />
    </Screen>
  )
})
