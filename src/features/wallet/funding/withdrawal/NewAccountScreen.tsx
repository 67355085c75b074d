import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {Keyboard, StyleSheet, Text} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {BankAccountFields} from '../../bankAccounts/BankAccountFields'
import {BankAccountPicks} from '../../bankAccounts/BankAccountPicks'
import {FirstTransferNotice} from '../../bankAccounts/FirstTransferNotice'
import type {TransferBankAccount} from '../../bankAccounts/bankAccountsApi'
import {wallet} from '../../WalletStore'
import {withdrawToNewAccount} from './withdraw'
import type {WithdrawalProps} from './WithdrawalScreen'

/** Asks for a new bank account of the user. */
export const NewAccountScreen = observer(function NewAccountScreen({route: {params: source}}: WithdrawalProps) {
  const [picks] = useState(() => new BankAccountPicks(wallet().banks))
  const goOn = () => {
    Keyboard.dismiss()
    AmplitudService.logEvent('ingresarDatosBancariosRetiroTef')
    withdrawToNewAccount(accountOf(picks), source)
  }
  return (
    <Screen
      title="Agregar cuenta bancaria"
      bottom={<OrvelButton label="Continuar" wide onPressed={picks.formValid ? goOn : null} />}
      contentStyle={styles.content}
    >
      <Heading size={20}>Datos de la cuenta bancaria</Heading>
      <Text style={bodyTextStyle14(kitGreyText)}>
        No olvides que tu cuenta bancaria debe estar asociada a tu nombre y rut.
      </Text>
      <BankAccountFields picks={picks} />
      <FirstTransferNotice />
    </Screen>
  )
})

function accountOf({selectedBank: bank, selectedAccountType: type, accountNumber}: BankAccountPicks) {
  const {nombre, apellido, rut, mail} = userDataState.current.usuario
  return {
    idDatosBancarios: '',
    rut,
    tipoCuenta: type.name,
    tipoCuentaId: String(type.id),
    idBanco: bank.id,
    banco: bank.name,
    nombre: `${nombre} ${apellido}`,
    alias: '',
    numeroCuenta: accountNumber,
    mail,
    logo: bank.imageUrl,
  } satisfies TransferBankAccount
}

const styles = StyleSheet.create({content: {rowGap: 20}})
