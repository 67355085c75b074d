import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreyText, kitNavyText, withOpacity} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle, mediumTextStyle12} from '@/design/text'
import {formatPhone} from '@/values/phones'
import {accountLabel, type AgendaContact} from './Agenda'
import {isAcceptedPhoneNumber} from './contactNumbers'
import {ContactAvatar} from './ContactAvatar'
import {inviteContact} from './inviteContact'

type ContactRowProps = {
  contact: AgendaContact
  /** Nothing for who cannot be chosen. */
  onPress?: (() => unknown) | null
  /** For lists from which several can be chosen. */
  checked?: boolean
  /** Before the invitation. */
  end?: ReactNode
}

/** A line of the agenda; who has no wallet can be told of it. */
export function ContactRow({contact, onPress, checked, end}: ContactRowProps) {
  const {name, phone, hasWallet, hasBankAccount} = contact
  return (
    <View style={styles.row}>
      <Tap
        onPress={onPress}
        role={checked === undefined ? 'button' : 'checkbox'}
        checked={checked}
        reach={0}
        style={styles.contact}
      >
        <ContactAvatar name={name} hasWallet={hasWallet} hasBankAccount={hasBankAccount} />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
            {name}
          </Text>
          <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
            {accountLabel(contact) || (isAcceptedPhoneNumber(phone) && formatPhone(phone))}
          </Text>
        </View>
        {end}
      </Tap>
      {!hasWallet && (
        <Tap onPress={inviteContact} label={`Invitar a ${name}`} style={styles.invite}>
          <Text style={mediumTextStyle12(kitBlue)}>Invitar</Text>
        </Tap>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {height: 44, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  contact: {flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: 16},
  texts: {flex: 1, rowGap: 2},
  invite: {
    width: 67,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: withOpacity(kitBlue, 0.05),
  },
})
