import {makeAutoObservable} from 'mobx'
import {CodeCountdown} from '@/design/notices/CodeCountdown'
import type {Poll} from '@/network/poll'
import {signOutLocally} from '@/session/home'
import {perUser} from '@/session/perUser'

export type LinkedAccount = {ownerName: string; linkedEmail: string; newEmail: string}

/** 3 ends it, 4 and 7 allow another try, 5 asks for a call. */
export type FailedVerdict = 3 | 4 | 5 | 7

/** Somebody whose e-mail or RUT already has an account proves to be its owner. */
export class AccountRecoveryController {
  linkedAccount: LinkedAccount = {ownerName: '', linkedEmail: '', newEmail: ''}
  /** Receives the code. */
  selectedEmail = ''
  /** The code goes to the address that the account has. */
  keepLinkedEmail = false
  blockedMessage = ''
  /** The face is known: no identity card is needed. */
  authenticateOnly = false
  /** 1 for an owner, who signs in again; 2 for a new person, who goes on registering. */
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

  /** The server may know the address better than what was typed. */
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

/** Every way out: the session ends, and with it goes all that was typed here and in the registration. */
export const abandonAccountRecovery = signOutLocally
