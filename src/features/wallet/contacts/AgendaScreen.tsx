import {observer} from 'mobx-react-lite'
import {useEffect, type ReactNode} from 'react'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {SearchField} from '@/design/fields/SearchField'
import {LongList} from '@/design/lists/LongList'
import {Retry} from '@/design/notices/Retry'
import {kitBlue, kitErrorRed, kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {buildTextStyle, mediumTextStyle} from '@/design/text'
import {useTapPause} from '@/design/useTapPause'
import {afterLifecycleChange} from '@/platform/lifecycle'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {agenda, type AgendaContact, type ContactListRow, type AgendaView} from './Agenda'
import {chooseAgendaFilter} from './chooseAgendaFilter'
import {resumeContactsSync, synchroniseContacts} from './openContacts'

type AgendaScreenProps = {
  title: string
  view: AgendaView
  onBack?: () => unknown
  /** Shown between the title and the search field. */
  above?: ReactNode
  /** Shown above the contacts, except during a search. */
  head?: ReactNode
  drawContact: (contact: AgendaContact) => ReactNode
  onRefresh?: () => unknown
  bottom?: ReactNode
}

/** Lets the user choose from their contacts. */
export const AgendaScreen = observer(function AgendaScreen({
  title,
  view,
  onBack,
  above,
  head,
  drawContact,
  onRefresh,
  bottom,
}: AgendaScreenProps) {
  useEffect(() => {
    void agenda().load()
    // The user may have added somebody to the phone's address book meanwhile.
    return afterLifecycleChange.add(state => {
      if (state === 'resumed') void resumeContactsSync()
    })
  }, [])
  const {contacts, hasFailed} = agenda()
  const {pauseTaps, pausedTaps} = useTapPause()
  const pause = useEffectEvent(() => view.filter !== 'all' && pauseTaps())
  // While the wallet reports its users, they join the filtered contacts, above those whom the user may be tapping.
  useEffect(() => void pause(), [contacts])
  const draw = (row: ContactListRow) =>
    'letter' in row ? (
      <Heading size={12} weight={400} color={kitGreyText}>
        {row.letter}
      </Heading>
    ) : (
      <View {...pausedTaps}>{drawContact(row.contact)}</View>
    )
  return (
    <Screen
      title={title}
      onBack={onBack}
      action={<AgendaFilterButton view={view} />}
      scrolls={false}
      margin={20}
      bottom={bottom}
    >
      {above}
      <AgendaSearch view={view} />
      <LongList
        items={view.rows}
        query={`${view.filter} ${view.searched}`}
        keyOf={keyOf}
        heightOf={heightOf}
        draw={draw}
        head={!view.isSearching && head}
        empty={
          contacts ? (
            <Text style={[buildTextStyle(), styles.empty]}>{view.emptyText}</Text>
          ) : hasFailed ? (
            <Retry onPress={synchroniseContacts} />
          ) : (
            <Placeholder />
          )
        }
        onRefresh={async () => {
          await agenda().load()
          onRefresh?.()
        }}
        foot={80}
      />
    </Screen>
  )
})

const keyOf = (row: ContactListRow) => ('letter' in row ? row.letter : `${row.contact.phone} ${row.contact.name}`)

const faceHeight = 44
const heightOf = (row: ContactListRow) => ('letter' in row ? 36 : faceHeight + (row.isLast ? 26 : 36))

const AgendaSearch = observer(function AgendaSearch({view}: {view: AgendaView}) {
  return (
    <View style={styles.search}>
      <View style={styles.field}>
        <SearchField
          hint="Busca en tus contactos"
          value={view.searched}
          onChange={view.search}
          autoFocus={false}
          onFocus={view.startSearch}
        />
      </View>
      {view.isSearching && (
        <Tap
          onPress={() => {
            Keyboard.dismiss()
            view.cancelSearch()
          }}
        >
          <Text style={mediumTextStyle(kitBlue)}>Cancelar</Text>
        </Tap>
      )}
    </View>
  )
})

const AgendaFilterButton = observer(function AgendaFilterButton({view}: {view: AgendaView}) {
  return (
    <Tap onPress={() => chooseAgendaFilter(view)} label={view.isFiltered ? 'Filtrar, 1 filtro' : 'Filtrar'}>
      <Picture name="lib/assets/filter_icon.png" width={24} height={24} color={kitBlue} />
      {view.isFiltered && (
        <View style={styles.count}>
          <Text style={buildTextStyle({color: kitWhite, size: 10, weight: 500})}>1</Text>
        </View>
      )}
    </Tap>
  )
})

const Placeholder = () => (
  <View aria-busy style={styles.placeholder}>
    {[0, 1, 2, 3, 4].map(index => (
      <ShimmerBox key={index} width="100%" height={faceHeight} borderRadius={12} />
    ))}
  </View>
)

const styles = StyleSheet.create({
  search: {flexDirection: 'row', alignItems: 'center', columnGap: 12, marginTop: 8, marginBottom: 16},
  field: {flex: 1},
  empty: {paddingVertical: 48, textAlign: 'center', color: kitGreyText},
  count: {
    position: 'absolute',
    top: -4,
    right: -6,
    width: 16,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: kitErrorRed,
  },
  placeholder: {rowGap: 28, paddingTop: 12},
})
