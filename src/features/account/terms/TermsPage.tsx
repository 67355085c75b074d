import {observer} from 'mobx-react-lite'
import {useRef, type ComponentProps} from 'react'
import {StyleSheet, Text, View, type ScrollView} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16, titleTextStyle16} from '@/design/text'
import {PageScroll} from '@/design/lists/PageScroll'
import {capitalise} from '@/values/words'
import {TermsCheckboxArea} from './TermsCheckboxArea'
import {documentName, terms} from './TermsController'

type TermsPageProps = {
  picture: string
  heading: string
  subtitle?: string
  /** Also lists accepted documents. */
  showAccepted?: boolean
  bar: Pick<ComponentProps<typeof Screen>, 'title' | 'hasBack' | 'onBack' | 'action'>
}

/** Lists the documents that have changed, with check boxes to accept them. */
export const TermsPage = observer(function TermsPage(props: TermsPageProps) {
  const {picture, heading, subtitle, showAccepted = false, bar} = props
  const scroll = useRef<ScrollView>(null)
  return (
    <Screen {...bar} scrolls={false} margin={0} bottom={<TermsAcceptBar />}>
      <PageScroll ref={scroll} contentContainerStyle={styles.column}>
        <View style={styles.top}>
          <Picture name={picture} height={160} />
          <Heading size={24} style={styles.centred}>
            {heading}
          </Heading>
          {!!subtitle && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{subtitle}</Text>}
        </View>
        {terms().documents.map((document, index) => {
          const {state, legalComment} = document
          const name = documentName(document) || 'términos y condiciones'
          if (state === 'accepted' || legalComment === '') return null
          return (
            <View key={index} style={styles.comment}>
              <Text style={titleTextStyle16(kitNavyText)}>{`${index + 1}. ${capitalise(name)}`}</Text>
              <Text style={bodyTextStyle14(kitGreyText)}>{legalComment}</Text>
            </View>
          )
        })}
        <View style={styles.space} />
        <TermsCheckboxArea showAccepted={showAccepted} scroll={scroll} />
      </PageScroll>
    </Screen>
  )
})

const TermsAcceptBar = observer(function TermsAcceptBar() {
  const {acceptEnabled, confirmTermsAcceptance} = terms()
  return (
    <View style={styles.bar}>
      <OrvelButton label="Aceptar" wide onPressed={acceptEnabled ? confirmTermsAcceptance : null} />
    </View>
  )
})

const styles = StyleSheet.create({
  column: {flexGrow: 1, padding: 24},
  top: {alignItems: 'center', rowGap: 12, marginBottom: 24},
  centred: {textAlign: 'center'},
  comment: {rowGap: 8, marginBottom: 32},
  space: {flex: 1},
  bar: {paddingTop: 8, paddingHorizontal: 24},
})
