import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {PhoneField} from '@/design/fields/PhoneField'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14, bodyTextStyle16, titleTextStyle16} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {NewBankContactPage} from '../bankAccounts/NewBankContactPage'
import {RecipientFields} from '../bankAccounts/RecipientFields'
import {RecipientForm} from '../bankAccounts/RecipientForm'
import {agenda} from '../contacts/Agenda'
import {wallet} from '../WalletStore'
import {openTransferToNewContact} from './transferToBank'
import {openTransferToWallet} from './transferToWallet'

/** Asks for the data of a new recipient, and transfers money to them. */
export function addNewRecipient(): void {
  const form = new RecipientForm(wallet().banks)
  ask(() => <PersonalDataPage form={form} />, 'page')
}

const contactOf = ({knownPhone}: RecipientForm) => agenda().find(knownPhone)

const PersonalDataPage = observer(function PersonalDataPage({form}: {form: RecipientForm}) {
  const [isTypingPhone, setIsTypingPhone] = useState(false)
  const goOn = async () => {
    Keyboard.dismiss()
    const contact = contactOf(form)
    if (contact?.hasWallet) {
      const choice = await ask<'wallet' | 'bank'>(
        answer => <WalletAccountDetectedSheet name={contact.name} onAnswer={answer} />,
        'sheet',
      ).answered
      if (choice === 'wallet') return openTransferToWallet(contact, 'payToPerson')
      if (!choice) return undefined
    } else {
      AmplitudService.logEvent('ingresarDatosPersonalesTef')
    }
    ask(() => <NewBankContactPage picks={form.picks} onContinue={() => openAmount(form)} />, 'page')
    return undefined
  }
  return (
    <Screen
      title="Agregar nuevo contacto"
      bottom={<OrvelButton label="Continuar" wide onPressed={form.isPersonComplete ? goOn : null} />}
      contentStyle={styles.content}
    >
      <RecipientFields form={form} />
      <Text style={bodyTextStyle14(kitGreyText)}>
        Agrega el teléfono de tu contacto y transfiere más rápido con Orvel Pay
      </Text>
      <PhoneField
        label="Teléfono (opcional)"
        value={form.phone}
        onChange={form.setPhone}
        error={isTypingPhone ? '' : form.phoneError}
        onFocus={() => setIsTypingPhone(true)}
        onBlur={() => setIsTypingPhone(false)}
        keyboard="tel"
        submitKey="done"
      />
    </Screen>
  )
})

async function openAmount(form: RecipientForm) {
  Keyboard.dismiss()
  const contact = contactOf(form)
  if (contact) {
    const goesOn = await ask<boolean>(
      answer => <ContactAlreadyInAgendaSheet name={contact.name} onAnswer={answer} />,
      'sheet',
    ).answered
    if (!goesOn) return
  }
  openTransferToNewContact(form)
}

type SheetProps<Answer> = {name: string; onAnswer: (answer?: Answer) => void}

const WalletAccountDetectedSheet = ({name, onAnswer}: SheetProps<'wallet' | 'bank'>) => (
  <Sheet onClose={onAnswer} label="Cuenta Orvel Pay" style={styles.sheet}>
    <SheetHeader />
    <Picture name="lib/assets/shiny_wallet.png" width={120} height={120} />
    <Heading size={20} style={styles.text}>
      {`Detectamos que ${name} tiene una cuenta en Orvel Pay`}
    </Heading>
    <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
      ¿Te gustaría continuar transfiriendo a su cuenta Orvel Pay?
    </Text>
    <View style={styles.buttons}>
      <OrvelButton label="En otro momento" wide style={OrvelButtonStyle.outlined} onPressed={() => onAnswer('bank')} />
      <OrvelButton label="Sí, Transferir a Orvel Pay" wide onPressed={() => onAnswer('wallet')} />
    </View>
  </Sheet>
)

const ContactAlreadyInAgendaSheet = ({name, onAnswer}: SheetProps<boolean>) => (
  <Sheet onClose={onAnswer} label="Contacto en tu agenda" style={styles.sheet}>
    <SheetHeader />
    <Picture name="lib/assets/info_circle.png" width={64} height={64} />
    <Heading size={20} style={styles.text}>
      El número ingresado ya se encuentra en tu agenda
    </Heading>
    <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
      {'Los datos de esta nueva cuenta bancaria se añadirán a '}
      <Text style={titleTextStyle16(kitNavyText)}>{name}</Text>
    </Text>
    <View style={styles.buttons}>
      <OrvelButton label="Continuar" wide onPressed={() => onAnswer(true)} />
    </View>
  </Sheet>
)

const styles = StyleSheet.create({
  content: {rowGap: 16},
  sheet: {alignItems: 'center', rowGap: 16, padding: 24},
  text: {textAlign: 'center'},
  buttons: {alignSelf: 'stretch', rowGap: 12, marginTop: 16},
})
