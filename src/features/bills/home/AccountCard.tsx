import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {Badge} from '@/design/notices/Badge'
import {CheckBox} from '@/design/controls/CheckBox'
import {ExpandableSection} from '@/design/lists/ExpandableSection'
import {OrvelLoader} from '@/design/OrvelLoader'
import {
  kitBlue,
  kitCardBorder,
  kitDisabledFill,
  kitDisabledText,
  kitDoneGreen,
  kitGreyText,
  kitNavyText,
  kitWhite,
  warningGround,
  warningText,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {pesos} from '@/values/thousands'
import {Amount} from '../parts'
import type {UserAccount} from '../UserAccount'
import {openAccountOptions} from './accountOptions'

type AccountCardProps = {
  account: UserAccount
  /** Without `onSelect` the checkbox is read-only or missing. */
  onSelect?: (isSelected: boolean) => void
  /** Shows the checkbox without `onSelect`, too. */
  hasCheckBox?: boolean
  hasOptions?: boolean
}

/** An account with its debt, or with a choice between several debts. */
export const AccountCard = observer(function AccountCard({
  account,
  onSelect,
  hasCheckBox = !!onSelect,
  hasOptions = false,
}: AccountCardProps) {
  const {accountName, identifierValue, alias, updatedStatus, isSelected, debts, selectedDebtExpirationDate} = account
  const isUpdating = updatedStatus === 'updating'
  const isOff = updatedStatus === 'error'
  // While the company responds, everything keeps its place, so that neither this card nor those below it move.
  const isOwing = updatedStatus === 'updated' || (isUpdating && account.monto > 0)
  const small = captionTextStyle12(isOff ? kitDisabledText : kitGreyText)
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        {isUpdating && isOwing && hasOptions && <View style={styles.boxPlace} />}
        {hasCheckBox && (
          <CheckBox checked={isSelected} label={accountName} onToggle={onSelect && (() => onSelect(!isSelected))} />
        )}
        <View style={styles.texts}>
          <Text style={mediumTextStyle(isOff ? kitDisabledText : kitNavyText)}>{accountName}</Text>
          <Text style={small}>{identifierValue}</Text>
          {[alias, selectedDebtExpirationDate].map(
            (text, line) =>
              !!text && (
                <Text key={line} aria-hidden={isUpdating} style={[small, isUpdating && styles.hidden]}>
                  {text}
                </Text>
              ),
          )}
          {updatedStatus === 'notUpdated' && (
            <View style={styles.tag}>
              <Badge text="Temporalmente sin servicio" color={kitDisabledFill} textColor={kitGreyText} />
            </View>
          )}
          {updatedStatus === 'beingPaid' && (
            <View style={styles.tag}>
              <Badge text="En proceso" color={warningGround} textColor={warningText} icon="yellow-time-circle.svg" />
            </View>
          )}
          {isOff && (
            <View style={styles.tag}>
              <Badge text="No disponible" color={kitDisabledText} />
            </View>
          )}
        </View>
        {isOwing && <Amount pesos={account.monto} caption={account.debtType} isHidden={isUpdating} />}
        {updatedStatus === 'updatedWithoutChanges' && <Badge text="Sin deuda" color={kitDoneGreen} />}
        {isUpdating && (
          <View style={styles.loader}>
            <OrvelLoader size={24} />
          </View>
        )}
        {isUpdating && hasOptions && <View style={styles.options} />}
        {hasOptions && !isUpdating && (
          <Tap onPress={() => openAccountOptions(account)} label={`Opciones de ${accountName}`} style={styles.options}>
            <Picture name="icon_options" width={20} height={20} color={kitBlue} />
          </Tap>
        )}
      </View>
      {debts.length > 1 &&
        (isUpdating ? <View style={{height: choiceHeight(account)}} /> : <DebtChoice account={account} />)}
    </View>
  )
})

const DebtChoice = observer(function DebtChoice({account}: {account: UserAccount}) {
  return (
    <View style={styles.choice}>
      <ExpandableSection
        title={<Text style={captionTextStyle12(kitNavyText)}>Cambia tu monto a pagar</Text>}
        arrow={<Picture name="chevron-down-black.svg" width={16} height={16} />}
        startsOpen={account.showsDebts}
        onToggle={account.toggleDebts}
      >
        <ChoiceGroup label="Monto a pagar" style={styles.debts}>
          {account.amounts.map(amount => {
            const {debtId, text, pesos: toPay} = amount
            const isChosen = debtId === (account.selectedDebt?.debtId ?? '')
            const style = captionTextStyle12(kitNavyText)
            return (
              <Tap
                key={debtId}
                role="radio"
                checked={isChosen}
                onPress={() => account.chooseDebt(amount)}
                reach={0}
                style={styles.debt}
              >
                <Picture name={isChosen ? 'radio-selected.svg' : 'radio-unselected.svg'} width={20} height={20} />
                <Text style={[style, styles.texts]}>{text}</Text>
                <Text style={style}>{pesos(toPay)}</Text>
              </Tap>
            )
          })}
        </ChoiceGroup>
      </ExpandableSection>
    </View>
  )
})

const debtHeight = 44

/** Height of the choice between debts, closed or open. */
const choiceHeight = ({showsDebts, amounts}: UserAccount) => 51 + (showsDebts ? amounts.length * debtHeight + 8 : 0)

const styles = StyleSheet.create({
  card: {borderWidth: 1, borderColor: kitCardBorder, borderRadius: 16, backgroundColor: kitWhite},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 10, paddingVertical: 14, paddingHorizontal: 12},
  texts: {flex: 1, rowGap: 2},
  tag: {alignItems: 'flex-start', marginTop: 4},
  options: {width: 32, height: 32, marginHorizontal: -4, alignItems: 'center', justifyContent: 'center'},
  hidden: {opacity: 0},
  boxPlace: {width: 24},
  loader: {position: 'absolute', right: 12, top: 0, bottom: 0, justifyContent: 'center'},
  choice: {marginHorizontal: 12, borderTopWidth: 1, borderColor: kitCardBorder},
  debts: {paddingBottom: 8},
  debt: {minHeight: debtHeight, flexDirection: 'row', alignItems: 'center', columnGap: 10},
})
