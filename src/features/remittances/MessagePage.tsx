import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../design/OrvelButton'
import {kitGreyText, kitNavyText} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {ask} from '../../design/questions'
import {Screen} from '../../design/Screen'
import {bodyTextStyle16, titleTextStyle20} from '../../design/text'

/** A page that says how something ended; resolves when it has been closed. */
export async function showRemittancesMessage(message: string, {title = '', button = 'Continuar'} = {}): Promise<void> {
  await ask(
    close => (
      <Screen hasBack={false} bottom={<OrvelButton label={button} wide onPressed={() => close()} />}>
        <View style={styles.column}>
          <Picture name="earth-error.svg" width={180} height={144} />
          {!!title && (
            <Text role="heading" style={[titleTextStyle20(kitNavyText), styles.text]}>
              {title}
            </Text>
          )}
          <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{message}</Text>
        </View>
      </Screen>
    ),
    'page',
  ).answered
}

export const showProblem = () => showRemittancesMessage('Ups! Tuvimos un problema, por favor vuelve a intentarlo.')

const styles = StyleSheet.create({
  column: {flex: 1, alignItems: 'center', justifyContent: 'center', rowGap: 16},
  text: {textAlign: 'center'},
})
