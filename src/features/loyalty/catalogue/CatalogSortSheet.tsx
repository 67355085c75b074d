/*
 * Lets the user choose the order of the catalogue in a sheet. The choice is held in the sheet
 * until a button applies it through the shared catalogue, so closing the sheet any other way
 * changes nothing.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitCardBorder, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16} from '@/design/text'
import {logCatalogFilterView} from './catalogueEvents'
import {catalogSortOptions, loyaltyCatalogue, newestFirst} from './LoyaltyCatalogController'

/**
 * Logs the view on each opening, and passes the answer function on as the close handler of the
 * sheet.
 */
export function openCatalogSortSheet(): void {
  logCatalogFilterView()
  ask(answer => <CatalogSortSheet onClose={answer} />, 'sheet')
}

function CatalogSortSheet({onClose}: {onClose: () => void}) {
  const {sortKey, sort} = loyaltyCatalogue()
  // Starts from the order in force. Tapping an option changes this copy, not the catalogue behind
  // the sheet.
  const [chosen, choose] = useState(sortKey)
  // Closes first, so the sheet does not wait for the sorting, whose result is returned to the
  // button.
  const closeAndSort = (key: string) => {
    onClose()
    return sort(key)
  }
  // The clear button depends on the marked option, not on the applied one. If another order is in
  // force and the user marks the newest first, it goes off, and the other button applies that
  // choice.
  return (
    <Sheet onClose={onClose} label="Filtrar" style={styles.sheet}>
      <SheetHeader title="Filtrar" />
      <Heading size={16}>Ordenar por</Heading>
      <ChoiceGroup label="Ordenar por">
        {catalogSortOptions.map(({label, key}) => (
          <Tap key={key} role="radio" checked={key === chosen} onPress={() => choose(key)} style={styles.option}>
            <Picture name={key === chosen ? 'icon_radio_check.svg' : 'icon_radio_uncheck.svg'} width={20} height={20} />
            <Text style={bodyTextStyle16(kitNavyText)}>{label}</Text>
          </Tap>
        ))}
      </ChoiceGroup>
      <View style={styles.buttons}>
        <OrvelButton
          label="Limpiar"
          height={48}
          width={120}
          style={OrvelButtonStyle.outlined}
          onPressed={chosen === newestFirst ? null : () => closeAndSort(newestFirst)}
        />
        <OrvelButton label="Aplicar" height={48} width={120} onPressed={() => closeAndSort(chosen)} />
      </View>
    </Sheet>
  )
}

/**
 * The negative margin cancels the sheet's padding of 24, so the line above the buttons reaches
 * both edges, and the row's own padding moves the buttons back in. The three values must change
 * together.
 */
const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 16},
  option: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 48},
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    columnGap: 12,
    marginHorizontal: -24,
    paddingHorizontal: 24,
    paddingTop: 16,
    borderTopWidth: 1,
    borderColor: kitCardBorder,
  },
})
