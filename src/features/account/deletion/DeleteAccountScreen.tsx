/*
 * Shows what the user loses with the account, asks for a reason and a comment, and requests the
 * confirmation code. Both inputs live in the shared deletion form, not in the page, and `observer`
 * redraws the page when they change. The reason comes from a sheet that answers through a promise.
 * The button passes no options, so the form treats the request as the first one and opens the code
 * page.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16, scaledDimension, subtitleTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {plainWords} from '@/values/inputChecks'
import {accountDeletion} from './AccountDeletionController'
import {DeletionReasonSheet} from './DeletionReasonSheet'

/**
 * Each text is also the key of its row, so no two may be equal.
 */
const losses = [
  'Se perderán tus puntos Brio Orvel y cupones.',
  'Se eliminarán tus datos personales y medios de pago inscritos.',
  'Se eliminará tu historial de transacciones.',
]

export const DeleteAccountScreen = observer(function DeleteAccountScreen() {
  const deletion = accountDeletion()
  // Waits until the sheet answers. An answer without a reason leaves the earlier choice in place.
  const chooseReason = async () => {
    const reason = await ask<string>(answer => <DeletionReasonSheet onAnswer={answer} />, 'sheet').answered
    if (reason) deletion.chooseReason(reason)
  }
  const grey = bodyTextStyle16(kitGreyText)
  return (
    <Screen bottom={<OrvelButton label="Siguiente" wide onPressed={() => deletion.sendDeletionCode()} />}>
      <Heading size={24} style={styles.centred}>
        ¿Quieres eliminar tu cuenta app Orvel?
      </Heading>
      {scaledDimension(0.5)}
      <Text style={subtitleTextStyle({color: kitNavyText})}>Lamentamos que te vayas 😢</Text>
      {scaledDimension(0.5)}
      <Text style={grey}>Al eliminar tu cuenta no podrás acceder a nuestros beneficios y promociones:</Text>
      {losses.map(loss => (
        <View key={loss} style={styles.loss}>
          <Text style={grey}>{' • '}</Text>
          <Text style={[grey, styles.text]}>{loss}</Text>
        </View>
      ))}
      {scaledDimension(0.5)}
      <Text style={grey}>Solo puedes eliminar una cuenta una vez al año.</Text>
      {scaledDimension(1)}
      <Heading size={18} style={styles.centred}>
        Cuéntanos por qué te vas
      </Heading>
      {scaledDimension(0.5)}
      <ChoiceField
        label="Motivo"
        value={deletion.reason}
        onPress={chooseReason}
        trailing={<Picture name="chevron_down.svg" width={20} height={20} color={kitBlue} />}
      />
      {scaledDimension(0.5)}
      <TextField
        label="Déjanos un comentario"
        lines={linesOf(deletion.comment)}
        maxLength={250}
        allowed={plainWords}
        submitKey="done"
        value={deletion.comment}
        onChange={deletion.typeComment}
      />
    </Screen>
  )
})

/** Returns the height of the comment field in lines: it grows with its text, from two to five. */
function linesOf(text: string) {
  // Each line of text counts one row per 36 characters begun, and an empty line still counts one.
  // A line of 80 characters gives ceil(80 / 36) = 3, so with a blank line before it the sum is 4.
  const lines = text.split('\n').reduce((count, line) => count + Math.max(1, Math.ceil(line.length / 36)), 0)
  // An empty comment counts 1 and is raised to 2. A single line of the maximum 250 characters
  // counts 7 and is cut to 5.
  return Math.min(5, Math.max(2, lines))
}

const styles = StyleSheet.create({
  centred: {textAlign: 'center'},
  loss: {flexDirection: 'row', marginTop: 4},
  text: {flex: 1},
})
