import type {ComponentProps} from 'react'
import {phoneDigits} from '@/values/phones'
import {TextField} from '../TextField'

type PhoneFieldProps = Omit<ComponentProps<typeof TextField>, 'prefix' | 'allowed' | 'keep' | 'maxLength'>

/** A field for a Chilean phone number of nine digits. */
export const PhoneField = (props: PhoneFieldProps) => (
  <TextField keyboard="numeric" {...props} prefix="+56 " allowed={/[+\d]/} keep={phoneDigits} maxLength={9} />
)
