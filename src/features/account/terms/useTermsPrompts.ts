import {useIsFocused} from '@react-navigation/native'
import {autorun} from 'mobx'
import {useEffect} from 'react'
import {isOpen, openRoute} from '../../../design/navigation'
import {userDataState, type PendingLegalTerm} from '../../../session/appState'
import type {TermsConditionsStatus} from '../../../values/enumerations'

const has = (state: TermsConditionsStatus) => userDataState.legalTerms.some(term => term.state === state)

/** The documents of which the person was told; they are told again only of what the back end sends next. */
const announced = new WeakSet<PendingLegalTerm[]>()

function showTermsNoticeIfNeeded() {
  const {legalTerms} = userDataState
  if (!has('notify') || announced.has(legalTerms) || isOpen('/terminos/aviso')) return
  announced.add(legalTerms)
  openRoute('/terminos/aviso')
}

function showTermsBlockingIfNeeded() {
  if (has('blocked') && !isOpen('/terminos/pendientes')) openRoute('/terminos/pendientes')
}

/** Home tells of new terms, and goes no further without those that have to be accepted. */
export function useTermsPrompts() {
  const isHomeInFront = useIsFocused()
  useEffect(() => {
    if (!isHomeInFront) return
    const prompt = () => {
      showTermsNoticeIfNeeded()
      showTermsBlockingIfNeeded()
    }
    // A moment later: whoever has just loaded the record is still opening home, which closes what lies over it.
    return autorun(prompt, {scheduler: run => setTimeout(run)})
  }, [isHomeInFront])
}
