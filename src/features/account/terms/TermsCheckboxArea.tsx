/*
 * Shows the legal documents with a check box and a link for each, and puts one box for all of them
 * on top when several are pending. Documents and their ticks live in the controller behind
 * terms(), and both components are observers, so a toggle in either place redraws the other. The
 * caller owns the scroll view and lends its ref, so that the area can bring its end into view
 * after a change.
 */
import {observer} from 'mobx-react-lite'
import type {RefObject} from 'react'
import {StyleSheet, Text, View, type ScrollView} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {InlineLink} from '@/design/controls/InlineLink'
import {Motion} from '@/design/motion/Motion'
import {kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import type {PendingLegalTerm} from '@/session/appState'
import {documentName, terms} from './TermsController'

type TermsCheckboxAreaProps = {showAccepted: boolean; scroll: RefObject<ScrollView | null>}

const allText = 'He leído y acepto todos los términos y condiciones'

export const TermsCheckboxArea = observer(function TermsCheckboxArea({showAccepted, scroll}: TermsCheckboxAreaProps) {
  // The functions are taken off the controller here and called without it, so they must stay bound
  // to it.
  const {documents, pending, allChecked, checklistExpanded, toggleAllTerms, toggleChecklist} = terms()
  if (!documents.length) {
    return <Text style={grey()}>No hay Términos y condiciones para mostrar</Text>
  }
  // With showAccepted the list also contains documents that were accepted before; otherwise it
  // holds the pending ones alone.
  const list = <TermsChecklist documents={showAccepted ? documents : pending} />
  // A box for all makes sense from two pending documents on. With three documents of which one is
  // pending, the plain list is returned.
  if (pending.length < 2) return list
  // Wraps a toggle so that scrolling follows it. The ref is read when the timer fires, so if the
  // scroll view is gone by then, nothing happens.
  const andScroll = (toggle: () => void) => () => {
    toggle()
    // Waits until the list is laid out.
    setTimeout(() => scroll.current?.scrollToEnd({animated: true}), 100)
  }
  // The key of Motion changes with checklistExpanded, so React mounts a new one and the turn
  // starts from its first frame. Without the key, the same instance would stay and merely receive
  // other frames.
  return (
    <View style={styles.area}>
      <View style={styles.row}>
        <CheckBox label={allText} checked={allChecked} onToggle={andScroll(toggleAllTerms)} />
        <Tap onPress={andScroll(toggleChecklist)} expanded={checklistExpanded} style={styles.all}>
          <Text style={[mediumTextStyle(kitNavyText), styles.text]}>{allText}</Text>
          <Motion key={String(checklistExpanded)} frames={checklistExpanded ? turnUp : turnDown} ms={300}>
            <Picture name="chevron_up.svg" width={20} height={20} color={kitBlue} />
          </Motion>
        </Tap>
      </View>
      {checklistExpanded && list}
    </View>
  )
})

/**
 * The picture points up, so it ends at 0 degrees for an open list and at 180 for a closed one.
 * Each turn begins where the other ends, which avoids a jump.
 */
const turnUp = [{degrees: 180}, {degrees: 0}]
const turnDown = [{degrees: 0}, {degrees: 180}]

const TermsChecklist = observer(function TermsChecklist({documents}: {documents: PendingLegalTerm[]}) {
  const {toggleTermsDocument} = terms()
  return (
    <View style={styles.area}>
      {documents.map((document, index) => {
        // `accepted` is the tick and `state` tells whether the document is already settled. A
        // settled one gets no onToggle, so its tick can't be removed here.
        const {type, state, accepted, link} = document
        const name = documentName(document)
        // The sentence is split so that only the name becomes a link, while the check box gets
        // both halves as its label. Trimming matters for an empty name, which would leave a space
        // at the end of the link.
        const [before, linked] =
          type === 'politicaPrivacidad'
            ? ['He leído y acepto la ', name]
            : ['He leído y acepto los ', `términos y condiciones ${name}`.trim()]
        return (
          <View key={index} style={styles.row}>
            <CheckBox
              label={before + linked}
              checked={accepted}
              onToggle={state === 'accepted' ? undefined : () => toggleTermsDocument(document)}
            />
            <Text style={[grey(), styles.text]}>
              {before}
              <InlineLink text={linked} link={link} />
            </Text>
          </View>
        )
      })}
    </View>
  )
})

const grey = () => bodyTextStyle14(kitGreyText)

/**
 * The texts take the remaining width and wrap inside the row, and minHeight keeps the row that
 * opens the list easy to tap when its text fits on one line.
 */
const styles = StyleSheet.create({
  area: {rowGap: 16},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  all: {flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 44},
  text: {flex: 1},
})
