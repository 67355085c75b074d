import {useEffect, useState} from 'react'
import {StyleSheet, Text} from 'react-native'
import {kitGreyText} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'
import {preferences} from '@/platform/preferences'
import {ZezScreen} from '../ZezScreen'

/** Titles of the legal texts, by the preference that contains each text. */
const storedTerms = {
  tyc_spot: 'Términos y condiciones',
  tyc_alt: 'Términos y condiciones',
  bases_promo: 'Bases promocionales',
}

export function StoredTermsScreen({route}: {route: {params: {terms: keyof typeof storedTerms}}}) {
  const {terms} = route.params
  const [text, setText] = useState<string>()
  useEffect(() => {
    void preferences
      .read(terms)
      .then(stored => setText(stored ?? 'No encontramos este documento. Vuelve a abrir Carga zez! para recibirlo.'))
  }, [terms])
  return (
    <ZezScreen title={storedTerms[terms]}>
      <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>{text}</Text>
    </ZezScreen>
  )
}

const styles = StyleSheet.create({text: {textAlign: 'justify'}})
