/*
 * Lets a user whose RUT belongs to another account choose between the new address and the linked
 * one. The choice lives in the shared recovery controller, not in the screen: a tap changes it
 * there, `observer` redraws the options, and "Continuar" then starts the recovery. The controller
 * must have received the account through `begin` before this screen opens, or both addresses are
 * empty.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, scaledDimension} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {openMailStep} from '../../registration/openRegistration'
import {accountRecovery} from './AccountRecoveryController'
import {logMailChoice, logRecoveryClick} from './recoveryEvents'
import {startAccountRecovery} from './startAccountRecovery'

export const EmailChoiceScreen = observer(function EmailChoiceScreen() {
  const recovery = accountRecovery()
  const {newEmail, linkedEmail} = recovery.linkedAccount
  const chooseNew = () => {
    recovery.chooseNewEmail()
    logMailChoice('nuevo')
  }
  // The linked address may be empty. The option then reads "El correo de tu cuenta" and
  // `selectedEmail` becomes '', but `keepLinkedEmail` is true, so "Continuar" stays enabled. With
  // the new address chosen and empty, both values are falsy and the button gets null.
  const chooseLinked = () => {
    recovery.chooseLinkedEmail()
    logMailChoice('Antiguo')
  }
  // The recovery is started without waiting for it, so the click is logged as soon as the call
  // returns its promise, not when the request has ended.
  const goOn = () => {
    AmplitudService.logEvent('ingresarCorreoVinculadoRUT')
    void startAccountRecovery()
    logRecoveryClick('continuar_correoRegistrar')
  }
  return (
    <Screen title="Registrar correo" onBack={openMailStep}>
      <Heading size={20}>¡Bienvenido!</Heading>
      {scaledDimension(0.5)}
      <Text style={bodyTextStyle16(kitGreyText)}>
        Tu rut está asociado a otro correo. Para continuar necesitas seleccionar uno de los siguientes correos:
      </Text>
      {scaledDimension(0.5)}
      <ChoiceGroup label="Correo">
        <EmailOption email={newEmail} isChosen={!recovery.keepLinkedEmail} onChoose={chooseNew} />
        <EmailOption
          email={linkedEmail || 'El correo de tu cuenta'}
          isChosen={recovery.keepLinkedEmail}
          onChoose={chooseLinked}
        />
      </ChoiceGroup>
      {scaledDimension(1)}
      <OrvelButton
        label="Continuar"
        wide
        onPressed={recovery.selectedEmail || recovery.keepLinkedEmail ? goOn : null}
      />
    </Screen>
  )
})

type EmailOptionProps = {email: string; isChosen: boolean; onChoose: () => void}

/**
 * Keeps no state of its own. The screen passes `keepLinkedEmail` to one option and its negation to
 * the other, so exactly one of the two is shown as chosen.
 */
function EmailOption({email, isChosen, onChoose}: EmailOptionProps) {
  return (
    <Tap role="radio" checked={isChosen} onPress={onChoose} style={styles.option}>
      <Picture
        name={isChosen ? 'radio_button_on.svg' : 'radio_button_off.svg'}
        size={28}
        color={isChosen ? kitBlue : kitGreyText}
      />
      <Text style={[bodyTextStyle16(isChosen ? kitNavyText : kitGreyText), styles.email]}>{email}</Text>
    </Tap>
  )
}

/**
 * `flex: 1` gives the address the width left beside the 28-point icon and the gap of 12, so a long
 * one wraps within the row. `minHeight` lets the row grow with it.
 */
const styles = StyleSheet.create({
  option: {minHeight: 56, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  email: {flex: 1},
})
