import {plainText, wordsWith} from '@/values/inputChecks'
import {
  contactPhone,
  validateContactEmail,
  validateContactName,
  validateContactPhone,
  type Contact,
} from '../contactRules'
import {CourierFormField} from './CourierFormField'

type ContactFieldsProps = {
  contact: Contact
  onChange: (changes: Partial<Contact>) => void
  /**
   * The data of the user's account, for the sender. E-mail and phone can only be edited if they are missing or invalid.
   */
  own?: Contact
}

/** Name, e-mail and phone of the sender or the receiver. */
export const ContactFields = ({contact, onChange, own}: ContactFieldsProps) => (
  <>
    <CourierFormField
      label="Nombre y apellido"
      value={contact.name}
      onChange={name => onChange({name})}
      rule={validateContactName}
      allowed={plainText}
      capitalize="words"
      autoComplete={own ? 'name' : 'off'}
    />
    <CourierFormField
      label="Correo"
      value={contact.email}
      onChange={email => onChange({email: email.toLowerCase()})}
      rule={validateContactEmail}
      allowed={wordsWith('@._+')}
      keyboard="email"
      capitalize="none"
      autoComplete="off"
      disabled={own && !validateContactEmail(own.email)}
    />
    <CourierFormField
      label="Teléfono"
      value={contact.phone}
      onChange={phone => onChange({phone})}
      rule={validateContactPhone}
      allowed={/[+\d]/}
      keep={contactPhone}
      keyboard="numeric"
      prefix="+"
      autoComplete="off"
      disabled={own && !validateContactPhone(own.phone)}
    />
  </>
)
