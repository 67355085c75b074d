/*
 * Provides the two pages on which a user types a RUT: one for accounts of any kind, one for
 * highways only. Both are thin wrappers that pass texts and a search function to the same RutPage.
 * The typed text is kept in the shared account search under the page's kind, and the search
 * functions read it from there, which is why onSearch takes no arguments.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {Screen} from '@/design/Screen'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {rutRules} from '@/values/rut'
import {tagBillsButton} from '../billEvents'
import {InfoNotice} from '../parts'
import {accountSearch, type SearchKind} from './AccountSearch'
import {searchAccountsByRut, searchTagAccounts} from './searchAccounts'

export const RutSearchScreen = () => (
  <RutPage
    kind="rut"
    title="Agregar cuenta"
    heading="Ingresa un RUT para buscar cuentas o autopistas"
    notice="Solo mostraremos tus cuentas con deudas asociadas a tu RUT "
    onSearch={searchAccountsByRut}
  />
)

/**
 * The click is logged inside the search function, so a search started from the keyboard is logged
 * like one started with the button.
 */
export function TagRutSearchScreen() {
  const search = () => {
    tagBillsButton('pagCueAgrCueTagTotal', 'pagCueBusTagTotal_boton_continuar')
    return searchTagAccounts()
  }
  const logField = () => {
    tagBillsButton('pagCueAgrCueTagTotal', 'pagCueBusTagTotal_boton_search')
    AmplitudService.logEvent('cambioRutTagTotalPdc')
  }
  return (
    <RutPage
      kind="tag"
      title="TAG Autopistas"
      heading="Ingresa un RUT para buscar autopistas"
      onFocus={logField}
      onSearch={search}
    />
  )
}

type RutPageProps = {
  kind: SearchKind
  title: string
  heading: string
  notice?: string
  onFocus?: () => unknown
  onSearch: () => Promise<void>
}

/**
 * Has to be an observer: the field's value and the state of the button come from the account
 * search, and typing changes them there.
 */
const RutPage = observer(function RutPage({kind, title, heading, notice, onFocus, onSearch}: RutPageProps) {
  // typeRut is called without its object below, so it must not rely on being called as a method.
  const {ruts, typeRut} = accountSearch()
  const canSearch = accountSearch().canSearch(kind)
  // The button and the keyboard's done key share this one guarded function, so a search started by
  // one also counts as busy for the other.
  const search = useBusyGuard(onSearch)
  return (
    <Screen
      title={title}
      bottom={<OrvelButton label="Continuar" wide onPressed={canSearch ? search : null} />}
      contentStyle={styles.page}
    >
      <Heading size={16} weight={400} style={styles.heading}>
        {heading}
      </Heading>
      <TextField
        label="RUT"
        value={ruts[kind]}
        onChange={text => typeRut(kind, text)}
        {...rutRules}
        maxLength={24}
        capitalize="characters"
        submitKey="done"
        onFocus={onFocus}
        onSubmit={canSearch ? search : undefined}
      />
      {!!notice && <InfoNotice text={notice} />}
    </Screen>
  )
})

const styles = StyleSheet.create({page: {paddingTop: 24, rowGap: 24}, heading: {textAlign: 'center'}})
