/*
 * Shows a contact as a line with two separate tap areas. The first holds the avatar, the texts and
 * the caller's end element, and chooses the contact; the second invites them and appears only
 * without a wallet. They are siblings, so a tap on the invitation doesn't choose the contact as
 * well.
 */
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
  /** Left out for contacts that can't be chosen. */
  onPress?: (() => unknown) | null
  /** Shows a check box, for lists with several choices. */
  checked?: boolean
  /** Shown before the invitation. */
  end?: ReactNode
}

/** A contact in the list. Contacts without a wallet can be invited. */
export function ContactRow({contact, onPress, checked, end}: ContactRowProps) {
  const {name, phone, hasWallet, hasBankAccount} = contact
  // An undefined checked makes a button, while false still makes a check box that is empty. The
  // second text prefers the account label and falls back to the number. A contact stored under a
  // RUT, such as 123456785, fails the check for eleven digits, and the resulting false shows
  // nothing.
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

/**
 * The flexible widths make a long name shrink, so the invitation keeps its 67.
 */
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
