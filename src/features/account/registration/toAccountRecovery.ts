/*
 * Each function writes its own name to the debug log and does not read its arguments;
 * recoverAccount returns a promise, so callers can await it.
 */
import {log} from '../../../platform/log'

type LinkedAccount = {ownerName: string; linkedEmail: string; newEmail: string}

export function openLinkedEmail(_email: string, _ownerName: string) {
  log.debug('[openLinkedEmail]')
}

export function openEmailChoice(_account: LinkedAccount) {
  log.debug('[openEmailChoice]')
}

export async function recoverAccount(_account: LinkedAccount) {
  log.debug('[recoverAccount]')
}
