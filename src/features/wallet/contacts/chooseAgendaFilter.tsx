/*
 * Lets the user choose a filter for the agenda in a sheet. A tap on a row only changes the pick in
 * the given view; the button applies it, and the sheet closes if the view accepts. The view is the
 * caller's own object, so the pick outlives the sheet.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import {firebaseGenericTag} from '@/platform/analytics'
import {filters, type AgendaView} from './Agenda'

export function chooseAgendaFilter(view: AgendaView): void {
  firebaseGenericTag('billetera_agenda_filtrar')
  // The close function from ask serves both the sheet itself and the button, so either way ends
  // the same question.
  ask(close => <AgendaFilterSheet view={view} onClose={close} />, 'sheet')
}

type AgendaFilterSheetProps = {view: AgendaView; onClose: () => void}

/**
 * The observer redraws the sheet when observable values read during rendering change, so the pick
 * needs no local state here.
 */
const AgendaFilterSheet = observer(function AgendaFilterSheet({view, onClose}: AgendaFilterSheetProps) {
  return (
    <Sheet onClose={onClose} hasHandle label="Filtrar por" style={styles.sheet}>
      <SheetHeader title="Filtrar por" />
      <ChoiceGroup label="Filtrar por" style={styles.filters}>
        {filters.map(({kind, label}, index) => {
          // Compares by kind, the same value that a tap passes to pick.
          const isPicked = view.picked === kind
          // The last row has no line below it: of three rows, those with index 0 and 1 get one.
          return (
            <Tap
              key={kind}
              role="radio"
              checked={isPicked}
              onPress={() => view.pick(kind)}
              reach={0}
              style={[styles.row, index < filters.length - 1 && styles.divided]}
            >
              <Picture name={isPicked ? 'radio_selected' : 'radio_unselected'} width={22} height={22} />
              <Text style={bodyTextStyle14(kitNavyText)}>{label}</Text>
            </Tap>
          )
        })}
      </ChoiceGroup>
      <OrvelButton label="Filtrar" height={48} width={248} onPressed={() => view.applyFilter() && onClose()} />
    </Sheet>
  )
})

const styles = StyleSheet.create({
  sheet: {padding: 24, paddingTop: 16, rowGap: 4},
  filters: {rowGap: 4},
  row: {minHeight: 56, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  divided: {borderBottomWidth: 1, borderColor: kitCardBorder},
})
