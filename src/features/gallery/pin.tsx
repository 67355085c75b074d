/*
 * Supplies the section for the PIN flows. Each exhibit is a button that opens one flow and a text
 * beside it that tells whether an answer came back.
 */
import {useState} from 'react'
import {Text, View} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {buildTextStyle} from '@/design/text'
import {askPin, createCardPin, createOnboardingPin, requestPinAuthorization} from '@/features/pin'
import type {Exhibits} from './exhibits'

/**
 * Called once per exhibit while the module loads, so each has its own component and its own
 * answer. Calling it during a render would create a new component type and lose that state.
 */
const question = (label: string, ask: () => Promise<unknown>) =>
  function Question() {
    const [answer, setAnswer] = useState('')
    // Only the truthiness of the result is kept, so the screen shows one of two phrases and not
    // the PIN.
    const open = async () => setAnswer((await ask()) ? 'Con respuesta' : 'Sin respuesta')
    return (
      <View style={{flexDirection: 'row', alignItems: 'center', columnGap: 12}}>
        <OrvelButton size="normal" label={label} onPressed={open} />
        <Text style={buildTextStyle()}>{answer}</Text>
      </View>
    )
  }

export const pin: Exhibits = {
  askPin: question('Pedir el PIN', askPin),
  requestPinAuthorization: question('Autorizar', async () => (await requestPinAuthorization()).pin),
  createCardPin: question('Clave de la tarjeta', createCardPin),
  'createCardPin: cambio': question('Cambiar la clave', () => createCardPin({isChange: true})),
  createOnboardingPin: question('Primer PIN', createOnboardingPin),
}
