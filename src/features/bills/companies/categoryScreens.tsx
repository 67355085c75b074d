/*
 * Leads the user from the categories to a company whose account is to be added. A category opens
 * its companies, except "Otros", which opens a page of subcategories first; both ways meet in
 * `openGroup`. The pages take their lists from the `bills()` store and pass only a group's name
 * and list, or a chosen company, through the route. Each page also has an entry to the search, and
 * the handlers open the route before they log the step.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, View} from 'react-native'
import {SearchPlaceholder} from '@/design/fields/SearchField'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Loaded} from '@/design/loading/Loaded'
import {openRoute} from '@/design/navigation'
import {Screen} from '@/design/Screen'
import {Tile} from '@/design/Tile'
import {AmplitudService} from '@/platform/analytics'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {logBillsView, logHomeScreenView, tagBillsButton} from '../billEvents'
import type {ServiceCompany} from '../billRecords'
import {bills, type CompanyGroup, type CompanyGroupName} from '../BillsStore'
import {showBillsHome} from '../openBillPayment'
import {CompanyRow, SectionTitle} from '../parts'
import {CompanyList} from './CompanyList'
import {firstCompanies, groupCompaniesByName} from './groupCompaniesByInitial'

/**
 * `params` may be missing altogether, which counts as not coming from home.
 */
type AddAccountProps = {route: {params?: {isFromHome: boolean}}}

/**
 * The content is given to `Loaded` as a function, so `categories` is only read once `Loaded` calls
 * it.
 */
export const AddAccountCategoryScreen = observer(function AddAccountCategoryScreen({route}: AddAccountProps) {
  // Decides both ways back together: from home, `returnToAccounts` handles the back button and
  // `hasSystemBack` is false; otherwise the screen keeps its default `onBack`.
  const isFromHome = !!route.params?.isFromHome
  return (
    <Screen
      title="Agregar cuenta"
      onBack={isFromHome ? returnToAccounts : undefined}
      hasSystemBack={!isFromHome}
      contentStyle={styles.page}
    >
      <Loaded of={bills().catalogue}>
        {() => (
          <>
            <CompanySearchEntry />
            <SectionTitle text="Selecciona una categoría" />
            <View>
              {bills().categories.map(category => (
                <CompanyRow
                  key={category.name}
                  name={category.name}
                  logoUrl={category.icon}
                  hasArrow
                  onPress={() => openCategory(category)}
                />
              ))}
            </View>
          </>
        )}
      </Loaded>
    </Screen>
  )
})

function returnToAccounts() {
  showBillsHome()
  logHomeScreenView()
}

function openCategory({name}: CompanyGroup) {
  // The whole name must match, in any case: "Otros" and "otro" open the subcategories, but "Otros
  // servicios" opens as a normal category.
  if (/^otros?$/i.test(name)) {
    openRoute('/cuentas/categorias/otros')
    logBillsView(170, '/pagCueAgrCueCat_subCategorias', 'Pago de Cuentas - Agregar cuentas por subcategorias ')
  } else {
    // The list goes along with the name, because a name alone doesn't tell whether to look among
    // the categories or the subcategories.
    openGroup({list: 'categories', name})
  }
  // Runs for both branches, so "Otros" is counted like the other categories.
  tagBillsButton('pagCueAgrCueCat', `pagCueAgrCueCat_boton_[${name}]`)
  AmplitudService.logEvent('consultaCategoriaPdc', {categoria: name})
}

function openGroup(group: CompanyGroupName) {
  openRoute('/cuentas/empresas', {group})
  logBillsView(153, `/pagCueAgrCueCat_[${group.name}]`, `Pago de Cuentas - Agregar cuenta [${group.name}]`)
}

/** The subcategories, which open from the category "Otros". */
export const OtherSubcategoriesScreen = observer(function OtherSubcategoriesScreen() {
  return (
    <Screen title="Otros" contentStyle={styles.page}>
      <CompanySearchEntry />
      <SectionTitle text="Selecciona una categoría" />
      <View>
        {bills().subcategories.map(({name}) => (
          <CompanyRow key={name} name={name} hasArrow onPress={() => openGroup({list: 'subcategories', name})} />
        ))}
      </View>
    </Screen>
  )
})

type CategoryProps = {route: {params: {group: CompanyGroupName}}}

/**
 * Companies are sorted and grouped before `firstCompanies` cuts them, so the part drawn first is
 * also the first by name. With 5 to draw and groups of 3 and 4, it shows 3 and 2. `follow` gets
 * the full length instead, not that of the part drawn.
 */
export const CategoryCompaniesScreen = observer(function CategoryCompaniesScreen({route: {params}}: CategoryProps) {
  const {group} = params
  // Part of the name is enough: "Autopistas urbanas" matches too. The tile also needs the remote
  // setting `motorwayTagSearch`.
  const isHighway = /autopista/i.test(group.name)
  const {drawn, follow} = useGrowingList()
  const companies = bills().companiesOf(group)
  return (
    <Screen title={group.name} onScroll={event => follow(event, companies.length)} contentStyle={styles.page}>
      <CompanySearchEntry group={group} />
      <SectionTitle text="Selecciona una empresa" />
      {isHighway && servicesPayRemoteSettings.motorwayTagSearch && (
        <Tile
          picture="tagtotal.svg"
          title="TAG Autopistas"
          text="Encuentra todos tus TAG aquí"
          onPress={searchHighways}
        />
      )}
      <CompanyList groups={firstCompanies(groupCompaniesByName(companies), drawn)} onChoose={chooseCompany} />
    </Screen>
  )
})

function searchHighways() {
  openRoute('/cuentas/buscar-autopistas')
  tagBillsButton('pagCueAgrCueTagTotal', 'pagCueAgrCat_boton_TagTotal')
}

/**
 * Logs a view as well as the button, unlike `choose` on the search page, which only logs the
 * button.
 */
function chooseCompany(company: ServiceCompany) {
  const {name} = company
  openRoute('/cuentas/identificador', {company})
  logBillsView(154, `/pagCueAgrCueCat_[${name}]`, `Pago de Cuentas - Agregar cuenta [${name}]`)
  tagBillsButton('pagCueAgrCueCat', `pagCueAgrCueCat_boton_[${name}]`)
}

/**
 * Without `group`, the search page receives none and sorts its matches as general results. With
 * it, `CompanySearchScreen` takes the companies of that group and keeps the order of this
 * category's page.
 */
function CompanySearchEntry({group}: {group?: CompanyGroupName}) {
  const open = () => {
    openRoute('/cuentas/empresas/buscar', {group})
    logBillsView(169, 'pagCueAgrCueCat_buscador', 'Pago de Cuentas - Agregar cuenta buscador')
    tagBillsButton('pagCueAgrCueCat', 'pagCueAgrCueCat_Search')
    AmplitudService.logEvent('consultaBusquedaComercioPdc')
  }
  return <SearchPlaceholder text="Busca una empresa" onPress={open} />
}

const styles = StyleSheet.create({page: {rowGap: 20}})
