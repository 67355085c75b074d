/*
 * Shows the address of the profile with a mark that tells whether it is validated, and offers to
 * validate it if not. The form decides which notice applies, from the user's record and what was
 * typed. Editing the address can therefore change the mark, the notice and the button at once,
 * without state in this component.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitButtonBlue, kitDisabledText, kitErrorRed} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle12} from '@/design/text'
import {TextField} from '@/design/TextField'
import type {ProfileFormController} from './ProfileFormController'

/**
 * The keys are the values of emailNotice that call for a notice. 'none' has no entry.
 */
const notices = {
  security: 'Valida tu correo y aumenta seguridad de tu cuenta',
  modifiedData: 'Valida tu correo para guardar tus ajustes ',
}

export const ProfileEmailField = observer(function ProfileEmailField({form}: {form: ProfileFormController}) {
  const {emailNotice, emailValidation} = form
  // As a constant, this check also lets TypeScript rule out 'none' where the notice is looked up
  // below.
  const isProved = emailNotice === 'none'
  // An address that is not well formed gives the button a null onPress and the disabled colour, so
  // no code can be requested for it.
  return (
    <View>
      <TextField
        label="Correo"
        keyboard="email"
        capitalize="none"
        submitKey="next"
        maxLength={50}
        value={form.mail}
        onChange={form.onEmailChanged}
        trailing={
          <Picture
            name={isProved ? 'check_circle.svg' : 'alert_circle_red.svg'}
            width={24}
            height={24}
            label={isProved ? 'Validado' : 'Sin validar'}
          />
        }
      />
      {!isProved && (
        <View style={styles.notice}>
          <Text role="status" style={[captionTextStyle12(kitErrorRed), styles.text]}>
            {notices[emailNotice]}
          </Text>
          <Tap
            onPress={emailValidation.canValidate ? emailValidation.startEmailValidation : null}
            reach={8}
            style={styles.chip}
          >
            <Text style={mediumTextStyle12(emailValidation.canValidate ? kitButtonBlue : kitDisabledText)}>
              Validar
            </Text>
          </Tap>
        </View>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  notice: {flexDirection: 'row', alignItems: 'center', columnGap: 12, marginTop: 6, marginLeft: 16},
  text: {flex: 1},
  chip: {paddingHorizontal: 14, paddingVertical: 6, borderRadius: 16, backgroundColor: kitBannerBlue},
})
