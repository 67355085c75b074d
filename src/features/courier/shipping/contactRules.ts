import {consistsOf, isValidEmail, plainWords} from '@/values/inputChecks'
import {wholePhone} from '@/values/phones'

/* Rules for names, addresses and numbers. Each returns an error message, or `undefined` for a valid text. */

const isMissing = 'Este campo es obligatorio'

export function validateContactName(name: string): string | undefined {
  if (!name) return isMissing
  const isName = name.length >= 3 && consistsOf(plainWords, name) && !/^\s/.test(name)
  return isName ? undefined : 'Por favor, introduce un nombre válido'
}

/** Accepts upper case, because the e-mail of the user's account may contain it. */
export function validateContactEmail(email: string): string | undefined {
  if (!email) return isMissing
  return isValidEmail(email.toLowerCase()) ? undefined : 'Ingresa un correo válido'
}

const phoneLength = 11

/** Returns the typed digits, with the country code of a Chilean mobile. Rejects more digits than a number has. */
export function contactPhone(typed: string): string | undefined {
  const digits = wholePhone(typed) || typed.replaceAll('+', '')
  return digits.length > phoneLength ? undefined : digits
}

/** Expects a phone number with its country code. */
export function validateContactPhone(phone: string): string | undefined {
  if (!phone) return isMissing
  if (phone.length < phoneLength) return 'El número de teléfono debe tener 11 dígitos'
  return /^\d+$/.test(phone) ? undefined : 'Ingrese solo números'
}

export type Contact = {name: string; email: string; phone: string}

export const isContactValid = ({name, email, phone}: Contact) =>
  !validateContactName(name) && !validateContactEmail(email) && !validateContactPhone(phone)

export const validateContentDescription = (text: string) => (/^\S.{3,}/.test(text) ? undefined : isMissing)

/** Reads typed pesos, with or without "$" and dots. */
export const amountIn = (text: string) => Number(text.replace(/\D/g, ''))

export function validateContentValue(text: string): string | undefined {
  if (!/\d/.test(text)) return isMissing
  const amount = amountIn(text)
  return amount > 0 && amount <= 3_000_000 ? undefined : 'El valor debe ser entre $1 y $3.000.000'
}
