/*
 * Opens a sheet with the user's wallet accounts and goes to the home of the one that is picked.
 * `ask` resolves with an account, with "new" for the offer of a business account, or with nothing
 * when the sheet is closed without a choice. Events and navigation follow after that, outside the
 * sheet. The accounts come from the wallet store, which has to hold at least one for the sheet to
 * open.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {openRoute} from '@/design/navigation'
import {kitBannerBlue, kitBlue, kitCardBorder, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import type {AccountTypeEnum} from '@/values/enumerations'
import {accountDataRows} from '../accountData/openAccountData'
import {shareAccountData} from '../accountData/shareAccountData'
import type {WalletAccount} from '../walletData'
import {returnToPersonalHome, wallet} from '../WalletStore'
import {openBusinessHome} from './activateBusinessAccount'

/**
 * Lets the user switch between the personal and the business account, or offers a business account. `shown` is the kind
 * of account whose home is open.
 */
export async function openAccountSwitchSheet(shown: AccountTypeEnum): Promise<void> {
  // Without accounts the sheet would be empty: there are no cards, and the offer needs exactly one
  // account.
  if (!wallet().accounts.length) return
  const choice = await ask<WalletAccount | 'new'>(
    answer => <AccountSwitchSheet shown={shown} onPick={answer} />,
    'sheet',
  ).answered
  if (!choice) return
  // Handled before the rest, which reads the fields of an account.
  if (choice === 'new') {
    AmplitudService.logEvent('activarCuentaOPN', {nombre_cta: offer})
    return openRoute('/orvelpay/negocio/activar')
  }
  // Picking the account whose home is already open takes the same path: `shown` decides which card
  // is marked, not what happens here.
  const {cuentaId: cuenta, cuentaSaldo: saldo, tipoCuenta} = choice
  AmplitudService.logEvent('seleccionaCambiarCuentaOPN', {nombre_cta: nameOf(choice), cuenta, saldo})
  if (tipoCuenta === 'natural') returnToPersonalHome()
  else openBusinessHome()
}

/**
 * One text for the banner, its accessibility label and the logged event, so that a new wording
 * also changes the `nombre_cta` of the event.
 */
const offer = 'Activa Orvel Pay Negocio y accede a sus beneficios'
/**
 * A kind other than "natural" counts as the business account, here as well as for the icon and the
 * home that is opened.
 */
const nameOf = ({tipoCuenta}: WalletAccount) => (tipoCuenta === 'natural' ? 'Cuenta Personal' : 'Cuenta Negocio')

const AccountSwitchSheet = observer(function AccountSwitchSheet({
  shown,
  onPick,
}: {
  /**
   * The kind of the open account, not its id: a card is marked when its `tipoCuenta` equals it.
   */
  shown: AccountTypeEnum
  /**
   * Called without an argument for closing, which `openAccountSwitchSheet` takes as no choice.
   */
  onPick: (choice?: WalletAccount | 'new') => void
}) {
  // The offer needs a single account and `areAllAccountsKnown`. With one account in an incomplete
  // list it stays hidden, because the user may already have a business account.
  const {accounts, areAllAccountsKnown} = wallet()
  return (
    <Sheet onClose={onPick} hasHandle style={styles.sheet}>
      <SheetHeader title="Cambiar Cuenta" />
      <ChoiceGroup label="Cuenta" style={styles.accounts}>
        {accounts.map(account => (
          <AccountOptionCard
            key={account.cuentaId}
            account={account}
            isChosen={account.tipoCuenta === shown}
            onPress={() => onPick(account)}
          />
        ))}
      </ChoiceGroup>
      {accounts.length === 1 && areAllAccountsKnown && (
        <Tap onPress={() => onPick('new')} label={offer} reach={0} style={styles.banner}>
          <View style={StyleSheet.absoluteFill}>
            <Picture name="banner_orvel_pay_negocios.svg" width="100%" height="100%" fit="cover" />
          </View>
          <Text style={[mediumTextStyle(kitWhite), styles.offer]}>{offer}</Text>
        </Tap>
      )}
    </Sheet>
  )
})

type CardProps = {account: WalletAccount; isChosen: boolean; onPress: () => unknown}

/**
 * Picking and sharing are two tap areas side by side, not nested, so that sharing neither picks
 * the account nor closes the sheet. Both labels contain the account's name, since the share
 * buttons of two cards would otherwise sound the same to a screen reader.
 */
function AccountOptionCard({account, isChosen, onPress}: CardProps) {
  const icon = account.tipoCuenta === 'natural' ? 'personal_account_icon.svg' : 'business_account_icon.svg'
  return (
    <View style={styles.card}>
      <Tap
        role="radio"
        checked={isChosen}
        label={`${nameOf(account)} ${account.cuentaId}`}
        onPress={onPress}
        reach={0}
        style={styles.choice}
      >
        <Picture name={icon} width={40} height={40} />
        <View style={styles.texts}>
          <Text style={mediumTextStyle(kitNavyText)}>{nameOf(account)}</Text>
          <Text style={bodyTextStyle14(kitBlue)}>{account.cuentaId}</Text>
        </View>
        <Picture
          name={isChosen ? 'lib/assets/radio_button_filled.png' : 'lib/assets/radio_button_unfilled.png'}
          width={24}
          height={24}
        />
      </Tap>
      <Tap
        onPress={() => shareAccountData(accountDataRows(account.cuentaId))}
        label={`Compartir datos de ${nameOf(account)}`}
        style={styles.share}
      >
        <Picture name="account_info_share.svg" width={20} height={20} color={kitBlue} />
      </Tap>
    </View>
  )
}

/**
 * `overflow: 'hidden'` cuts the picture that fills the banner to its rounded corners, and `offer`
 * keeps the text to 70% of the width. `flex: 1` gives `choice` the space that the share button
 * leaves.
 */
const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 12},
  accounts: {rowGap: 12},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
  },
  choice: {flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingLeft: 16, paddingVertical: 14},
  texts: {flex: 1, rowGap: 2},
  share: {
    width: 40,
    height: 40,
    marginHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  banner: {minHeight: 66, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 16, overflow: 'hidden'},
  offer: {maxWidth: '70%'},
})
