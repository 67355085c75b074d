import {reaction} from 'mobx'
import {observer} from 'mobx-react-lite'
import {useEffect, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {CardRow} from '@/design/lists/CardRow'
import {useReturn} from '@/design/loading/useLoadable'
import {Loaded} from '@/design/loading/Loaded'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitGreyText,
  kitNavyText,
  kitSurfaceBlue,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {Screen} from '@/design/Screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, mediumTextStyle} from '@/design/text'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {firebaseGenericTag} from '@/platform/analytics'
import {formatDateEsCl} from '@/values/dates'
import {capitaliseWords} from '@/values/words'
import {useFreshBalance} from '../useFreshBalance'
import {logButton, logWalletView} from '../walletEvents'
import {wallet} from '../WalletStore'
import {MovementRows} from './MovementRow'
import {groupByDay, monthsSince, MovementsStore, type DayGroup, type Month} from './MovementsStore'

type Params = {route: {params?: {accountId?: string}}}

export const MovementHistoryScreen = observer(function MovementHistoryScreen({route: {params}}: Params) {
  const accountId = params?.accountId ?? wallet().personalAccount?.cuentaId ?? ''
  const [store] = useState(() => new MovementsStore())
  useEffect(() => {
    logWalletView(140, 'historial', 'Historial Movimientos')
    logButton('oPayGen_boton_verMovimientos')
  }, [])
  useEffect(() => void store.open(accountId), [store, accountId])
  useReturn(store.movements.load)
  useFreshBalance()
  // Money has moved since the list was loaded.
  useEffect(() => {
    const balance = () => wallet().accounts.find(({cuentaId}) => cuentaId === accountId)?.cuentaSaldo
    return reaction(balance, () => void store.movements.load())
  }, [store, accountId])
  const refunds = store.refundsInProcess
  const {drawn, follow} = useGrowingList()
  return (
    <Screen
      title="Historial de movimiento"
      scrolls={false}
      margin={0}
      background={kitSurfaceBlue}
      action={
        <Tap onPress={() => chooseMonth(store)} label="Elegir mes">
          <Picture name="lib/assets/calendar.png" width={25} height={25} color={kitBlue} />
        </Tap>
      }
    >
      <View>
        <FilterChips store={store} />
      </View>
      {refunds.length > 0 && (
        <Tap onPress={() => openRoute('/orvelpay/devoluciones', {refunds})} reach={0} style={styles.refunds}>
          <Picture name="info_circle_filled.svg" width={20} height={20} />
          <Text style={[bodyTextStyle14(kitNavyText), styles.stretch]}>
            {`Tienes ${refunds.length} ${refunds.length === 1 ? 'devolución' : 'devoluciones'} en proceso`}
          </Text>
          <Text style={mediumTextStyle(kitBlue)}>Ver</Text>
        </Tap>
      )}
      <PullToRefresh
        // Another month or filter begins at the top.
        key={`${monthName(store.month)} ${store.filter?.idFiltro}`}
        onRefresh={store.movements.load}
        onScroll={event => follow(event, store.shown.length)}
        scrollEventThrottle={32}
        style={styles.stretch}
      >
        <Text style={[bodyTextStyle14(kitGreyText), styles.month]}>{monthName(store.month)}</Text>
        <View style={styles.card}>
          <Loaded of={store.movements} title="No pudimos cargar tus movimientos" placeholder={<Placeholder />}>
            {() => <MonthContent store={store} drawn={drawn} />}
          </Loaded>
        </View>
      </PullToRefresh>
    </Screen>
  )
})

const monthName = ({month, year}: Month) =>
  capitaliseWords(formatDateEsCl(new Date(year, month - 1), {pattern: 'MMMM yyyy'}))

const filterEvents: Record<number, string | undefined> = {1: 'carga', 2: 'pagos', 3: 'retiros'}

const FilterChips = observer(function FilterChips({store}: {store: MovementsStore}) {
  const {filters, filter, chooseFilter} = store
  const options = [undefined, ...filters]
  return (
    <ChoiceGroup label="Filtrar movimientos">
      <CardRow contentContainerStyle={styles.chips}>
        {options.map((option, index) => (
          <ChoiceChip
            key={index}
            label={option?.descripcionFiltro ?? 'Todo'}
            isFilter
            isOn={option?.idFiltro === filter?.idFiltro}
            onPress={() => {
              chooseFilter(option)
              const event = option && filterEvents[option.idFiltro]
              if (event) firebaseGenericTag(`billetera_historial_filtro_${event}`)
            }}
          />
        ))}
      </CardRow>
    </ChoiceGroup>
  )
})

type MonthContentProps = {store: MovementsStore; drawn: number}

const MonthContent = observer(function MonthContent({store, drawn}: MonthContentProps) {
  const {shown, filter, chooseFilter} = store
  if (shown.length) {
    return groupByDay(shown.slice(0, drawn)).map(group => <Day key={group.day.toDateString()} group={group} />)
  }
  if (!filter) return <Nothing text="Lo sentimos no ha realizado transacciones" />
  return (
    <Nothing text="No hay resultados para tu búsqueda">
      <OrvelButton
        label="Limpiar búsqueda"
        height={40}
        style={OrvelButtonStyle.text}
        onPressed={() => chooseFilter(undefined)}
      />
    </Nothing>
  )
})

function Day({group: {day, isToday, movements}}: {group: DayGroup}) {
  return (
    <View style={styles.day}>
      <Heading size={isToday ? 14 : 12} weight={isToday ? 500 : 400} color={isToday ? kitNavyText : kitGreyText}>
        {formatDateEsCl(day)}
      </Heading>
      <MovementRows movements={movements} />
    </View>
  )
}

function Nothing({text, children}: {text: string; children?: ReactNode}) {
  return (
    <View style={styles.nothing}>
      <Picture name="lib/assets/gray_wallet.png" width={40} height={40} />
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{text}</Text>
      {children}
    </View>
  )
}

function Placeholder() {
  return (
    <View aria-busy style={styles.placeholder}>
      {[0, 1, 2, 3].map(index => (
        <ShimmerBox key={index} width="100%" height={48} borderRadius={12} />
      ))}
    </View>
  )
}

async function chooseMonth(store: MovementsStore) {
  const {home} = wallet()
  if (!home) return
  const years = monthsSince(home.usuario.fechaCreacion)
  const year = years.findIndex(option => option.year === store.month.year)
  const picked = await showWheelPicker({
    label: 'Mes',
    data: years.map(({year: value, months}) => ({
      value: String(value),
      children: months.map(month => ({value: formatDateEsCl(new Date(value, month - 1), {pattern: 'MMMM'})})),
    })),
    selecteds: [year, years[year]?.months.indexOf(store.month.month) ?? 0],
    itemExtent: 50,
    height: 200,
  })
  const chosen = years[picked?.[0] ?? -1]
  const month = chosen?.months[picked?.[1] ?? -1]
  if (chosen && month) await store.chooseMonth({month, year: chosen.year})
}

const styles = StyleSheet.create({
  stretch: {flex: 1},
  chips: {columnGap: 10, paddingHorizontal: 16, paddingVertical: 8},
  refunds: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    marginHorizontal: 16,
    marginTop: 4,
    marginBottom: 4,
    padding: 14,
    borderRadius: 14,
    backgroundColor: kitBannerBlue,
  },
  month: {marginHorizontal: 20, marginTop: 12},
  card: {
    margin: 16,
    marginTop: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  day: {paddingTop: 8, paddingBottom: 4},
  nothing: {alignItems: 'center', rowGap: 16, paddingVertical: 40},
  text: {textAlign: 'center'},
  placeholder: {rowGap: 16, paddingVertical: 12},
})
