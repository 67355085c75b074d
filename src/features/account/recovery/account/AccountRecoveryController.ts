import {makeAutoObservable} from 'mobx'
import {CodeCountdown} from '@/design/notices/CodeCountdown'
import type {Poll} from '@/network/poll'
import {signOutLocally} from '@/session/home'
import {perUser} from '@/session/perUser'

export type LinkedAccount = {ownerName: string; linkedEmail: string; newEmail: string}

/** Verdicts of the back end: 3 ends the recovery, 4 and 7 allow another check, 5 asks the user to call. */
export type FailedVerdict = 3 | 4 | 5 | 7

/** The state of an account recovery: users whose e-mail or RUT already has an account prove that it is theirs. */
export class AccountRecoveryController {
  linkedAccount: LinkedAccount = {ownerName: '', linkedEmail: '', newEmail: ''}
  /** Address to which the code is sent. */
  selectedEmail = ''
  /** Sends the code to the address of the account, not to `selectedEmail`. */
  keepLinkedEmail = false
  blockedMessage = ''
  /** The back end knows the owner's face, so that the check needs no identity card. */
  authenticateOnly = false
  /** 1 for the owner of the account, who signs in again; 2 for a new user, who goes on registering. */
  verificationResult = 0
  failure: {code: FailedVerdict; title: string; message: string} = {code: 3, title: '', message: ''}
  polling: Poll | undefined = undefined

  constructor() {
    makeAutoObservable(this, {polling: false}, {autoBind: true})
  }

  begin(account: LinkedAccount, {keepLinkedEmail}: {keepLinkedEmail: boolean}) {
    this.linkedAccount = account
    this.selectedEmail = account.newEmail || account.linkedEmail
    this.keepLinkedEmail = keepLinkedEmail
  }

  chooseNewEmail() {
    this.keepLinkedEmail = false
    this.selectedEmail = this.linkedAccount.newEmail
  }

  chooseLinkedEmail() {
    this.keepLinkedEmail = true
    this.selectedEmail = this.linkedAccount.linkedEmail
  }

  refuse(message: string) {
    this.blockedMessage = message
  }

  /** Stores the address from the response, which may be more precise than the typed one. */
  acceptMail(mail: string, authenticateOnly: boolean) {
    if (mail) this.selectedEmail = mail
    this.keepLinkedEmail = false
    this.authenticateOnly = authenticateOnly
  }

  accept(verificationResult: number) {
    this.verificationResult = verificationResult
  }

  fail(code: FailedVerdict, {title, message}: {title: string; message: string}) {
    this.failure = {code, title, message}
  }

  stopVerificationPolling() {
    this.polling?.stop()
    this.polling = undefined
  }

  dispose() {
    this.stopVerificationPolling()
    CodeCountdown.stop()
  }
}

export const accountRecovery = perUser(() => new AccountRecoveryController())

/** Leaves the recovery by ending the session, which also deletes what was typed for recovery and registration. */
export const abandonAccountRecovery = signOutLocally
