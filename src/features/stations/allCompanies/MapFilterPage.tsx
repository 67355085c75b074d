/*
 * Lets the user narrow the stations on the map, by the company's own stations and by the codes of
 * their type, store, services and products. The page holds no choices itself: the ticks are read
 * from the flow's `MapBloc`, and a tap goes straight back to it, after which the observer renders
 * again. Codes from all sections land in one list, and a station must match every code in it, so
 * each further tick can only shorten the result. Closing the page therefore has nothing to save or
 * discard.
 */
import {observer} from 'mobx-react-lite'
import {useContext} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {closeRoute} from '@/design/navigation'
import {LightStatusBar} from '@/design/overlays/LightStatusBar'
import {kitDeepBlue, kitGreen, kitRed, kitWhite, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {useFlow} from '@/session/useFlow'
import {mapBloc} from './MapBloc'

/**
 * The second item is a key of `MapOptions`, and `as const` keeps it a literal so that
 * `bloc.options[key]` type-checks. Fuels have no section, because just one fuel is chosen at a
 * time, through `setFuel`.
 */
const sections = [
  ['Tipo de estación', 'types'],
  ['Tienda', 'stores'],
  ['Servicios', 'services'],
  ['Productos', 'products'],
] as const

/** Each choice applies at once. The button only returns to the map. */
export const MapFilterPage = observer(function MapFilterPage() {
  // Methods of the bloc are bound automatically, which is why `bloc.toggleOwnOnly` can be passed
  // below without a wrapper.
  const bloc = useFlow(mapBloc)
  // The context is null without a provider above the page, and then no insets are added.
  const {top, bottom} = useContext(SafeAreaInsetsContext) ?? {top: 0, bottom: 0}
  return (
    <View style={[styles.page, {paddingTop: top + 12}]}>
      <LightStatusBar />
      <View style={styles.header}>
        <Heading size={16} weight={500} color={kitWhite} style={styles.title}>
          Filtrar estaciones
        </Heading>
        <Tap onPress={closeRoute} label="Cerrar" style={styles.close}>
          <Picture name="blue_close_icon.svg" width={18} height={18} color={kitRed} />
        </Tap>
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.chips}>
          <Chip label="Ver solo estaciones Orvel" isSelected={bloc.ownOnly} onPress={bloc.toggleOwnOnly} />
        </View>
        {sections.map(([title, key]) => {
          // Empty until the directory has loaded, and also if the back end's list is missing or
          // unreadable.
          const options = bloc.options[key]
          // Leaves out the title together with the chips, so that no heading stands above nothing.
          if (!options.length) return null
          return (
            <View key={key} style={styles.section}>
              <Text style={bodyTextStyle14(withOpacity(kitWhite, 0.6))}>{title}</Text>
              <View style={styles.chips}>
                {options.map(({code, label}) => (
                  <Chip
                    key={code}
                    label={label}
                    isSelected={bloc.selectedCodes.includes(code)}
                    onPress={() => bloc.toggleCode(code)}
                  />
                ))}
              </View>
            </View>
          )
        })}
      </ScrollView>
      <View style={[styles.bar, {paddingBottom: bottom + 21}]}>
        <Tap onPress={closeRoute} style={styles.apply}>
          <Text style={subtitleTextStyle()}>Aplicar filtros</Text>
        </Tap>
      </View>
    </View>
  )
})

/**
 * Keeps no state, so a tick changes only once the bloc has changed. It is a checkbox because
 * several chips can be on at once.
 */
function Chip({label, isSelected, onPress}: {label: string; isSelected: boolean; onPress: () => unknown}) {
  return (
    <Tap
      role="checkbox"
      checked={isSelected}
      onPress={onPress}
      reach={2}
      style={[styles.chip, isSelected && styles.on]}
    >
      <Text style={bodyTextStyle14(isSelected ? kitWhite : kitGreen)}>{label}</Text>
    </Tap>
  )
}

/**
 * The header's left padding of 48 equals the close button's width of 32 plus the right padding of
 * 16, which centres the title on the screen. A selected chip keeps its border width and only makes
 * it transparent, so it doesn't change size.
 */
const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitDeepBlue},
  header: {flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16, paddingLeft: 48, minHeight: 40},
  title: {flex: 1, textAlign: 'center'},
  close: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#F0F0F0',
  },
  content: {paddingHorizontal: 16, paddingTop: 16, paddingBottom: 32, rowGap: 20},
  section: {rowGap: 10},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    maxWidth: '100%',
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 0.5,
    borderColor: withOpacity(kitWhite, 0.4),
    borderRadius: 30,
  },
  on: {borderColor: 'transparent', backgroundColor: withOpacity(kitWhite, 0.2)},
  bar: {paddingHorizontal: 40, paddingTop: 10},
  apply: {height: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 18, backgroundColor: kitGreen},
})
