import {observer} from 'mobx-react-lite'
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
import {catalogSortOptions, loyaltyCatalogue} from './LoyaltyCatalogController'

export function openCatalogSortSheet(): void {
  logCatalogFilterView()
  ask(answer => <CatalogSortSheet onClose={answer} />, 'sheet')
}

const CatalogSortSheet = observer(function CatalogSortSheet({onClose}: {onClose: () => void}) {
  const {sortKey, isCustomSortActive, selectSortChoice, sort, resetSort} = loyaltyCatalogue()
  const andClose = (action: () => unknown) => () => {
    onClose()
    return action()
  }
  return (
    <Sheet onClose={onClose} label="Filtrar" style={styles.sheet}>
      <SheetHeader title="Filtrar" />
      <Heading size={16}>Ordenar por</Heading>
      <ChoiceGroup label="Ordenar por">
        {catalogSortOptions.map(({label, key}) => (
          <Tap
            key={key}
            role="radio"
            checked={key === sortKey}
            onPress={() => selectSortChoice(key)}
            style={styles.option}
          >
            <Picture
              name={key === sortKey ? 'icon_radio_check.svg' : 'icon_radio_uncheck.svg'}
              width={20}
              height={20}
            />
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
          onPressed={isCustomSortActive ? andClose(resetSort) : null}
        />
        <OrvelButton label="Aplicar" height={48} width={120} onPressed={andClose(sort)} />
      </View>
    </Sheet>
  )
})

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
