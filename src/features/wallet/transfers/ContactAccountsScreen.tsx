import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Badge} from '@/design/notices/Badge'
import {useFresh} from '@/design/loading/useLoadable'
import {kitBannerBlue, kitBlue, kitDoneGreen, kitGreyText, kitNavyText, kitOptionBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import type {TransferBankAccount} from '../bankAccounts/bankAccountsApi'
import {bankAccountsOf} from '../bankAccounts/bankAccountsOf'
import {openBankAccountOptions} from '../bankAccounts/openBankAccountOptions'
import {StoredBankAccounts} from '../bankAccounts/StoredBankAccounts'
import {paleGreen} from '../colors'
import {agenda, type AgendaContact} from '../contacts/Agenda'
import {inviteContact} from '../contacts/inviteContact'
import {addContactAccount, editContactAccount} from './contactAccountPages'
import {openTransferToAccount} from './transferToBank'
import {openTransferToWallet} from './transferToWallet'
import {WalletAccountTile} from './WalletAccountTile'

type Params = {route: {params: {contact: AgendaContact}}}

/** Lists the contact's wallet and bank accounts, to which the user can send money. */
export const ContactAccountsScreen = observer(function ContactAccountsScreen({route: {params}}: Params) {
  const {contact} = params
  // The wallet may have reported it only after the user has chosen the contact.
  const {hasWallet} = agenda().find(contact.phone) ?? contact
  const {load} = bankAccountsOf(contact.phone)
  useFresh(load)
  return (
    <Screen title="Selecciona una cuenta" scrolls={false} margin={0}>
      <PullToRefresh onRefresh={load} contentContainerStyle={styles.content}>
        <View style={styles.recipient}>
          <Text style={bodyTextStyle14(kitGreyText)}>Para</Text>
          <Text numberOfLines={1} style={[mediumTextStyle(kitNavyText), styles.name]}>
            {contact.name}
          </Text>
        </View>
        <View style={styles.section}>
          <View style={styles.heading}>
            <Heading size={14} weight={400} color={kitGreyText}>
              Cuenta Orvel Pay
            </Heading>
            <Badge text="Más rápido" color={paleGreen} textColor={kitDoneGreen} />
          </View>
          {hasWallet ? (
            <WalletAccountTile contact={contact} onPress={() => payWallet(contact)} />
          ) : (
            <OfferCard
              title="Invita y transfiere más rápido"
              action="Invitar a crear cuenta Orvel Pay"
              picture="lib/assets/wallet_friends.png"
              onPress={inviteContact}
            />
          )}
        </View>
        <BankSection contact={contact} />
      </PullToRefresh>
    </Screen>
  )
})

function payWallet(contact: AgendaContact) {
  openTransferToWallet(contact)
  AmplitudService.logEvent('iniciarPagoP2PTef')
  firebaseGenericTag('billetera_transferir_orvelpay')
}

const BankSection = ({contact}: {contact: AgendaContact}) => (
  <StoredBankAccounts
    of={bankAccountsOf(contact.phone)}
    empty={<NoBankAccount contact={contact} />}
    onAdd={() => addContactAccount(contact)}
    onChoose={account => payAccount(contact, account)}
    onOptions={account => showOptions(contact, account)}
  />
)

function NoBankAccount({contact}: {contact: AgendaContact}) {
  const add = () => {
    addContactAccount(contact)
    AmplitudService.logEvent('agregarCuentaBancariaContactoTef')
    firebaseGenericTag('billetera_transferir_agregar')
  }
  return (
    <>
      <Heading size={14} weight={400} color={kitGreyText}>
        Cuenta bancaria
      </Heading>
      <OfferCard
        title="Agrega una cuenta bancaria"
        action="Agregar cuenta"
        picture="lib/assets/wallet_bank.png"
        onPress={add}
      />
    </>
  )
}

function payAccount(contact: AgendaContact, account: TransferBankAccount) {
  openTransferToAccount({contact, account, edit: () => editContactAccount(contact, account)})
  AmplitudService.logEvent('seleccionCuentaBancariaContactoTef')
  firebaseGenericTag('billetera_transferir_banco')
}

async function showOptions(contact: AgendaContact, account: TransferBankAccount) {
  const choice = await openBankAccountOptions({account, owner: contact.phone})
  if (choice === 'edit') editContactAccount(contact, account)
}

type OfferCardProps = {title: string; action: string; picture: string; onPress: () => unknown}

const OfferCard = ({title, action, picture, onPress}: OfferCardProps) => (
  <Tap onPress={onPress} reach={0} style={styles.offer}>
    <View style={styles.offerTexts}>
      <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
      <Text style={mediumTextStyle(kitBlue)}>{action}</Text>
    </View>
    <Picture name={picture} width={64} height={64} />
  </Tap>
)

const styles = StyleSheet.create({
  content: {paddingHorizontal: 20, paddingTop: 8, paddingBottom: 30, rowGap: 32},
  recipient: {
    alignSelf: 'center',
    maxWidth: '100%',
    flexDirection: 'row',
    columnGap: 5,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 56,
    backgroundColor: kitBannerBlue,
  },
  name: {flexShrink: 1},
  section: {rowGap: 12},
  heading: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  offer: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 16,
    paddingRight: 8,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 18,
  },
  offerTexts: {flex: 1, rowGap: 4},
})
