/*
 * Takes the customer number and an optional alias for the company in the route's params, and hands
 * them to `lookUpAccountDebt`. The company's `identifier` settings decide the length limits, the
 * accepted characters, the keyboard and whether there is a help icon. The help bubble is closed by
 * touches, focus and typing, which share `showsHelp` and the `wasHidden` ref. A number that is too
 * short stops at an error under the field, and no request is made.
 */
import {useRef, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelTooltip} from '@/design/notices/OrvelTooltip'
import {kitBubbleBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {captionTextStyle12} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {rendered} from '@/values/records'
import type {ServiceCompany} from '../billRecords'
import {CompanyPill, FormHeading, TermsAcceptanceLine} from '../parts'
import {lookUpAccountDebt} from './lookUpAccountDebt'

type Props = {route: {params: {company: ServiceCompany}}}

/** The characters that an identifier may contain, by `query_data_type`. */
const allowed: Record<string, RegExp | undefined> = {ALF: /[A-Za-z0-9]/, CBA: /[A-Za-z0-9]/, FEC: /\d/, IMP: /\d/}

/** Asks for the user's customer number at a company, and requests the debt. */
export function AccountIdentifierForm({route: {params}}: Props) {
  const {company} = params
  // A `most` of 0 sets no limit, because the field gets `most || undefined`.
  const {query_min_length: least, query_max_length: most, query_help_text, query_data_type} = company.identifier
  const [identifier, setIdentifier] = useState('')
  const [alias, setAlias] = useState('')
  // Set only when the button is pressed, so the user sees no error while still typing the first
  // characters.
  const [isTooShort, setIsTooShort] = useState(false)
  const [showsHelp, setShowsHelp] = useState(false)
  // Undefined for a type that `allowed` doesn't list: the field then gets no pattern, and the text
  // keyboard. The numeric keyboard depends on the pattern's source being exactly `\d`, so writing
  // it as `[0-9]` would bring back the text keyboard.
  const accepted = allowed[query_data_type]
  // Any touch hides the help. Without this flag, touching the help icon would show the help again at once.
  const wasHidden = useRef(false)
  // Runs in the capture phase, before the touched control reacts. Returning false leaves the touch
  // to that control; with true, the page would take it and no button or field inside would
  // respond.
  const hideHelp = () => {
    wasHidden.current = showsHelp
    setShowsHelp(false)
    return false
  }
  // With the help open, the touch has already set `showsHelp` to false and the flag to true, so
  // the press yields `true && !true` and the help stays closed. With the help closed, the flag is
  // false and the press opens it.
  const toggleHelp = () => {
    setShowsHelp(!showsHelp && !wasHidden.current)
    wasHidden.current = false
  }

  const type = (text: string) => {
    setIdentifier(text)
    setIsTooShort(false)
    // It covers this field, and the user may type without touching the page before.
    setShowsHelp(false)
  }
  // With a minimum of 8, seven characters show the error and return nothing, while eight return
  // the promise of the look-up to `useBusyGuard`.
  const look = useBusyGuard(() => {
    setIsTooShort(identifier.length < least)
    if (identifier.length >= least) return lookUpAccountDebt(company, identifier, alias)
  })

  // Both fields also hide the help on focus, since focus can reach them without a touch on the
  // page.
  return (
    <Screen
      title="Busca tu cuenta"
      bottom={
        <View style={styles.bottom}>
          <TermsAcceptanceLine />
          <OrvelButton label="Continuar" wide onPressed={look} />
        </View>
      }
    >
      <View onStartShouldSetResponderCapture={hideHelp} style={styles.page}>
        <CompanyPill name={company.name} />
        <View style={styles.heading}>
          <FormHeading>
            {!!query_help_text && (
              <Tap onPress={toggleHelp} label="Dónde encontrarlo" expanded={showsHelp} reach={10}>
                <Picture name="tooltip.svg" width={20} height={20} />
              </Tap>
            )}
          </FormHeading>
          {showsHelp && (
            <View style={styles.bubble}>
              <OrvelTooltip
                arrowPosition="TOP_RIGHT"
                color={kitBubbleBlue}
                radius={12}
                width={262}
                arrowSize={16}
                content={<Text style={[captionTextStyle12(kitWhite), styles.help]}>{query_help_text}</Text>}
              />
            </View>
          )}
        </View>
        <TextField
          label={rendered(company.modalityDescription)}
          value={identifier}
          onChange={type}
          maxLength={most || undefined}
          allowed={accepted}
          keyboard={accepted?.source === '\\d' ? 'numeric' : 'text'}
          capitalize="words"
          submitKey="next"
          onFocus={() => void hideHelp()}
          error={isTooShort ? `El identificador debe tener mínimo ${least} dígitos` : undefined}
        />
        <TextField
          label="Alias (opcional)"
          value={alias}
          onChange={setAlias}
          maxLength={20}
          capitalize="words"
          submitKey="done"
          onFocus={() => void hideHelp()}
        />
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, rowGap: 16},
  // Lies over the fields, which stay in their place when a touch hides the help.
  heading: {zIndex: 1},
  bubble: {position: 'absolute', top: '100%', marginTop: 16},
  help: {padding: 4},
  bottom: {rowGap: 12},
})
