/*
 * Finds companies by name, either from the whole catalogue page or from the page of one category,
 * which passes its group in the route's params. Typed text goes into a `TextSearch`, and its later
 * `query` selects the matches. These are grouped by initial, cut to the number drawn so far and
 * shown by `CompanyList`; without a match, the page shows `NothingFound` instead. Choosing a
 * company opens the identifier page with that company in the params.
 */
import {observer} from 'mobx-react-lite'
import {useMemo, useState} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {NothingFound, SearchField} from '@/design/fields/SearchField'
import {TextSearch} from '@/design/fields/TextSearch'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {useTopAfter} from '@/design/lists/useTopAfter'
import {closeRoute, openRoute} from '@/design/navigation'
import {kitBlue} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {findByName} from '@/values/findByName'
import {tagBillsButton} from '../billEvents'
import type {ServiceCompany} from '../billRecords'
import {bills, type CompanyGroupName} from '../BillsStore'
import {SectionTitle} from '../parts'
import {CompanyList} from './CompanyList'
import {firstCompanies, groupCompaniesByName, groupFoundCompanies} from './groupCompaniesByInitial'

type Props = {route: {params: {group?: CompanyGroupName}}}

/**
 * `text` and `query` have to be read while rendering, as an observer only follows the observables
 * that it reads then.
 */
export const CompanySearchScreen = observer(function CompanySearchScreen({route: {params}}: Props) {
  // Searches when the user pauses typing, because searching hundreds of companies after each letter would be slow.
  const [{text, type, query}] = useState(() => new TextSearch(text => text, {pauseMs: 300}))
  // `drawn` counts companies, not groups. If it were 30, groups of 20 and 25 companies would show
  // 20 and 10.
  const {drawn, follow} = useGrowingList()
  const results = useTopAfter(query)
  const companies = bills().companiesOf(params.group)
  // The companies of a category are sorted as on its page.
  const group = params.group ? groupCompaniesByName : groupFoundCompanies
  // Letters typed during the pause change `text` but not `query`, so they redraw the field without
  // another search. `group` is one of two module functions and therefore keeps its identity
  // between renders, which an inline function would not.
  const groups = useMemo(() => group(findByName(query, companies, ({name}) => name)), [query, companies, group])
  return (
    <Screen hasBack={false} scrolls={false} contentStyle={styles.page}>
      <View style={styles.bar}>
        <View style={styles.field}>
          <SearchField hint="Busca una empresa" value={text} onChange={type} />
        </View>
        <Tap onPress={closeRoute} reach={10}>
          <Text style={mediumTextStyle(kitBlue)}>Cancelar</Text>
        </Tap>
      </View>
      <SectionTitle text="Selecciona una empresa" />
      {groups.length > 0 ? (
        <ScrollView
          ref={results}
          keyboardShouldPersistTaps="handled"
          onScroll={event => follow(event, companies.length)}
          scrollEventThrottle={32}
          contentContainerStyle={styles.list}
        >
          <CompanyList groups={firstCompanies(groups, drawn)} onChoose={choose} />
        </ScrollView>
      ) : (
        <View style={styles.nothing}>
          <NothingFound query={query} />
        </View>
      )}
    </Screen>
  )
})

/**
 * Uses nothing from the screen, so it can live outside the component and stay the same function on
 * each render.
 */
function choose(company: ServiceCompany) {
  openRoute('/cuentas/identificador', {company})
  tagBillsButton('pagCueAgrCueCat', `pagCueAgrCueCat_boton_[${company.name}]`)
}

const styles = StyleSheet.create({
  page: {paddingTop: 16, rowGap: 20},
  bar: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  field: {flex: 1},
  list: {paddingBottom: 40},
  nothing: {alignItems: 'center', marginTop: 80},
})
