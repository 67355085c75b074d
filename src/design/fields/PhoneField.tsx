import type {ComponentProps} from 'react'
import {phoneDigits} from '@/values/phones'
import {TextField} from '../TextField'

type PhoneFieldProps = Omit<ComponentProps<typeof TextField>, 'prefix' | 'allowed' | 'keep' | 'maxLength'>

/** Takes the nine digits of a number of Chile. */
export const PhoneField = (props: PhoneFieldProps) => (
  <TextField keyboard="numeric" {...props} prefix="+56 " allowed={/[+\d]/} keep={phoneDigits} maxLength={9} />
)
