/*
 * Shows the accounts that a search found and saves those the user leaves ticked. The ticks live in
 * the flow's `FoundAccounts`, not in the components: a card flips its own entry, `ticked` is
 * derived from them again, and the button follows. Saving hands the list to `saveFoundAccounts`,
 * which leads to the home and tells the outcome, so this screen only resets the search form and
 * logs.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Badge} from '@/design/notices/Badge'
import {CheckBox} from '@/design/controls/CheckBox'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitDoneGreen, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AmplitudService} from '@/platform/analytics'
import {useFlow} from '@/session/useFlow'
import {logHomeScreenView, tagBillsButton} from '../billEvents'
import {Amount, InfoNotice, TermsAcceptanceLine} from '../parts'
import {saveFoundAccounts} from '../saveFoundAccounts'
import {accountSearch, foundAccounts, type FoundAccount, type FoundAccounts} from './AccountSearch'
import {askAlias} from './askAlias'

/**
 * Must have an entry for each `SearchKind`, since the screen looks up its texts and picture by the
 * kind of the search.
 */
const looks = {
  rut: {
    picture: 'new-rut-landscape.svg',
    // Returns the words after the number, so 1 gives "Encontramos 1 cuenta disponible para pago".
    // The plural starts at 2.
    title: (count: number) => (count < 2 ? 'cuenta disponible para pago' : 'cuentas disponibles para pago'),
    notice: 'Si no encuentras una cuenta asociada al RUT, puedes buscarla por su categoría',
  },
  tag: {
    picture: 'successful-search.svg',
    title: (count: number) => (count < 2 ? 'cuenta de autopista' : 'cuentas de autopista'),
    notice: 'Si no encuentras una cuenta asociada al RUT, puedes buscarla por su categoria',
  },
}

/** The results of a search, to choose the accounts that are saved. */
export const FoundAccountsScreen = observer(function FoundAccountsScreen() {
  const search = useFlow(foundAccounts)
  // These are read during the render, so that the observer notices changes: `ticked` is a new list
  // after each tick.
  const {kind, rut, found, ticked} = search
  const {picture, title, notice} = looks[kind]
  // The button gets this handler only while something is ticked and otherwise `null`, so no empty
  // list is saved from here.
  const save = useBusyGuard(() => saveTicked(search))
  return (
    <Screen
      bottom={
        <View style={styles.bottom}>
          {kind === 'rut' && <TermsAcceptanceLine />}
          <OrvelButton label="Guardar" wide onPressed={ticked.length ? save : null} />
        </View>
      }
      contentStyle={styles.page}
    >
      <Picture name={picture} width={160} height={128} />
      <Heading size={24} style={styles.centred}>{`Encontramos ${found.length} ${title(found.length)}`}</Heading>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>{`Asociadas al RUT ${rut}`}</Text>
      <View style={styles.list}>
        {found.map(one => (
          <FoundAccountCard key={one.account.userAccountId} found={one} search={search} />
        ))}
      </View>
      <InfoNotice text={notice} />
    </Screen>
  )
})

/**
 * The parameters are unpacked before the request, so the numbers logged afterwards are those of
 * the list that was saved, even if a tick changes meanwhile.
 */
async function saveTicked({kind, ticked, found}: FoundAccounts) {
  const isSaved = await saveFoundAccounts(ticked)
  // The form gets the user's own RUT back even when the saving failed, as the home is shown in
  // both cases.
  accountSearch().forget(kind)
  // The search by RUT logs the view of the home and ends here. What follows concerns highways
  // only.
  if (kind === 'rut') return logHomeScreenView()
  if (isSaved) {
    tagBillsButton('pagCueAgrCueTagTotal', `pagCueAgrTagTotal_marcadas: ${ticked.length}`)
    tagBillsButton('pagCueAgrCueTagTotal', `pagCueAgrTagTotal_desmarcadas: ${found.length - ticked.length}`)
  }
  // Logged even when the accounts were not saved, unlike the two counts above.
  AmplitudService.logEvent('guardarCuentaTagTotalPdc')
}

type FoundAccountCardProps = {found: FoundAccount; search: FoundAccounts}

/**
 * Being an observer of its own, a card renders again when its tick or its account changes, for
 * example after a new alias, while the other cards can stay as they are.
 */
const FoundAccountCard = observer(function FoundAccountCard({found, search}: FoundAccountCardProps) {
  const {account, isTicked} = found
  // An amount of zero is not enough to say that nothing is owed. "Sin deuda" also needs the status
  // `updatedWithoutChanges`; with another status the card says that the debt is not available.
  const {accountName, alias, debts, monto, updatedStatus} = account
  const small = captionTextStyle12(kitGreyText)
  return (
    <View style={styles.card}>
      <CheckBox checked={isTicked} label={accountName} onToggle={() => search.tick(found)} />
      <View style={styles.texts}>
        <Text style={mediumTextStyle(kitNavyText)}>{accountName}</Text>
        {!!alias && (
          <Text numberOfLines={1} style={small}>
            {alias}
          </Text>
        )}
        {!!debts[0]?.expirationDate && <Text style={small}>{debts[0].expirationDate}</Text>}
      </View>
      {monto > 0 ? (
        <Amount pesos={monto} caption="Deuda total" />
      ) : updatedStatus === 'updatedWithoutChanges' ? (
        <Badge text="Sin deuda" color={kitDoneGreen} />
      ) : (
        <Text style={[small, styles.unknown]}>{'Deuda no\ndisponible'}</Text>
      )}
      <Tap onPress={() => askAlias(account, search.kind)} label={`Alias de ${accountName}`} reach={10}>
        <Picture name="edit.svg" width={20} height={20} />
      </Tap>
    </View>
  )
})

/**
 * `list` stretches because `page` centres its children, which would otherwise shrink the cards to
 * their content. In a card, `texts` takes the remaining width, which pushes the amount and the
 * pencil to the right edge.
 */
const styles = StyleSheet.create({
  page: {alignItems: 'center', rowGap: 12},
  bottom: {rowGap: 12},
  centred: {textAlign: 'center'},
  list: {alignSelf: 'stretch', rowGap: 8, marginVertical: 12},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 10,
    paddingHorizontal: 12,
    paddingVertical: 14,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  texts: {flex: 1, rowGap: 2},
  unknown: {textAlign: 'right'},
})
