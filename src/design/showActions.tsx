import {StyleSheet, Text} from 'react-native'
import {kitBlue} from './palette'
import {Picture} from './Picture'
import {ask} from './questions'
import {Sheet} from './Sheet'
import {SheetHeader} from './SheetHeader'
import {Tap} from './Tap'
import {bodyTextStyle16} from './text'
import {useBusyGuard} from './useBusyGuard'

type Action = {
  label: string
  icon: string
  color?: string
  /** Return `false` to show the sheet again, because the user has not completed the action. */
  run: () => unknown
}

/** Shows a sheet with actions. It stays open below the dialogs that follow, until one of the actions is done. */
export const showActions = (title: string, actions: Action[]): void =>
  void ask(close => <ActionSheet title={title} actions={actions} onDone={() => close()} />, 'sheet')

function ActionSheet({title, actions, onDone}: {title: string; actions: Action[]; onDone: () => void}) {
  const start = useBusyGuard(async ({run}: Action) => {
    if ((await run()) !== false) onDone()
  })
  return (
    <Sheet onClose={onDone} style={styles.sheet}>
      <SheetHeader title={title} />
      {actions.map(action => {
        const {label, icon, color = kitBlue} = action
        return (
          <Tap key={label} onPress={() => start(action)} reach={0} style={styles.row}>
            <Picture name={icon} width={24} height={24} color={color} />
            <Text style={bodyTextStyle16(color)}>{label}</Text>
          </Tap>
        )
      })}
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingTop: 24, paddingBottom: 16},
  row: {minHeight: 64, flexDirection: 'row', alignItems: 'center', columnGap: 12},
})
