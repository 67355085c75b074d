/*
 * Opens a sheet for one account, from which the user can change its alias or delete it. The
 * handlers close over the sheet that ask returns, so they can close it themselves. Deleting
 * changes the bills store only after the request has succeeded, while renaming is left to a page
 * of its own.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {openRoute} from '@/design/navigation'
import {kitBlue, kitCardBorder, kitErrorRed, kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {tagBillsButton} from '../billEvents'
import {deleteAccount, tellAccountUnchanged} from '../billChanges'
import {bills} from '../BillsStore'
import type {UserAccount} from '../UserAccount'

/** Offers to rename or delete an account. */
export function openAccountOptions(account: UserAccount): void {
  // rename and remove refer to sheet before its declaration. That works because they run on a tap,
  // when ask has long returned.
  const rename = () => {
    // The sheet closes first, so that it doesn't lie over the alias page.
    sheet.close()
    openRoute('/cuentas/alias', {accountId: account.userAccountId})
  }
  const remove = async () => {
    const answer = await deleteAccount(account.userAccountId)
    // Any other result leaves the account in the store and the sheet open, so the user can try
    // again after the message.
    if (answer.kind !== 'answer') return tellAccountUnchanged(answer, 'tu cuenta se eliminó')
    bills().removeAccount(account)
    sheet.close()
  }
  // An account with the status 'error' can only be deleted: the alias option and the line below it
  // are left out together.
  const sheet = ask(
    answer => (
      <Sheet onClose={answer} label={account.accountName} radius={24} stays style={styles.sheet}>
        <View style={styles.head}>
          <View style={styles.texts}>
            <Heading size={16} numberOfLines={1}>
              {account.accountName}
            </Heading>
            <Text style={bodyTextStyle14(kitGreyText)}>{`ID:  ${account.identifierValue}`}</Text>
          </View>
          <CloseControl onPress={() => answer()} on="sheet" />
        </View>
        {account.updatedStatus !== 'error' && (
          <>
            <Option icon="edit.svg" label="Editar alias" color={kitBlue} onPress={rename} />
            <View style={styles.line} />
          </>
        )}
        <Option icon="trash.svg" label="Eliminar cuenta" color={kitErrorRed} onPress={remove} />
      </Sheet>
    ),
    'sheet',
  )
  tagBillsButton('pagCue', 'pagCueAgrCueRut_boton_editar')
}

type OptionProps = {icon: string; label: string; color: string; onPress: () => unknown}

const Option = ({icon, label, color, onPress}: OptionProps) => (
  <Tap onPress={onPress} reach={0} style={styles.option}>
    <Picture name={icon} width={24} height={24} color={color} />
    <Text style={subtitleTextStyle({color})}>{label}</Text>
  </Tap>
)

const styles = StyleSheet.create({
  sheet: {padding: 24},
  head: {flexDirection: 'row', alignItems: 'flex-start', columnGap: 12, marginBottom: 12},
  texts: {flex: 1, rowGap: 2},
  option: {minHeight: 56, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  line: {height: 1, backgroundColor: kitCardBorder},
})
