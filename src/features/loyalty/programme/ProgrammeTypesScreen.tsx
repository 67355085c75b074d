/*
 * Lets the user pick a benefits programme and apply it. The options arrive in the route's
 * parameters, and a tap on a row changes only local state. "Aplicar" sends the choice with
 * `updateLoyaltyProgramme`; after a success, the next page depends on whether this one is still in
 * front and whether the chosen programme has a home.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {isOpen, replaceRoute, returnToRoute} from '@/design/navigation'
import {pageInFront} from '@/design/pageHandle'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText, kitOptionBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, subtitleTextStyle} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {FirebaseTagEvents} from '@/platform/analytics'
import {logBrioButtonClick, logBrioCheckboxClick} from '../brioEvents'
import type {AnyText} from '@/values/records'
import {isWithoutHome, programmeCode} from '../membership'
import {updateLoyaltyProgramme, type ProgrammeChoice} from './programmeApi'
import {programmeClick, programmeDescriptionForCode, programmeIconForCode} from './programmes'

/** Programme of drivers who work for partner companies. Only the partner can add users to it. */
const partnersOwn = 4

/** Opens the home of Brio, where users without a programme can join it. */
const goToProgramme = () => (isOpen('/brio') ? returnToRoute('/brio') : replaceRoute('/brio'))

export const ProgrammeTypesScreen = observer(function ProgrammeTypesScreen({
  route,
}: {
  route: {params: {choice: ProgrammeChoice}}
}) {
  const current = programmeCode()
  // The state stays undefined until the user picks a row, and until then `selected` follows
  // `current`. With a current code of 1, `selected` is 1; after a tap on 2 it is 2, whatever
  // `current` becomes.
  const [selected = current, setSelected] = useState<number>()
  useEffect(() => FirebaseTagEvents.logScreenView(305, '/brio_tiposPrograma', 'Brio - Tipos de programa', 'brio'), [])
  const choose = (code: number) => {
    const click = programmeClick(code)
    // A code without a click name is still selected, just not logged.
    if (click) logBrioCheckboxClick(click)
    setSelected(code)
  }
  const apply = useBusyGuard(async () => {
    logBrioButtonClick('brio_boton_tipoPrograma_aplicar')
    // The handle has to be taken before the request. After the wait, the page in front may be a
    // different one.
    const page = pageInFront()
    // With nothing selected or after a failed update the page stays open and keeps the selection,
    // so the user can apply again.
    if (selected === undefined || !(await updateLoyaltyProgramme(selected))) return
    // If another page has come to the front during the request, only this one is closed and the
    // user is not moved elsewhere.
    if (!page.isInFront) page.close()
    else if (isWithoutHome(selected)) replaceRoute('/brio/sin-programa')
    else returnToRoute('/hq')
  })
  // "Aplicar" has no handler while the selection equals the current programme. A user in the
  // partners' programme sees no row checked, because that row is filtered out, and has to pick
  // another before applying.
  return (
    <Screen
      title="Tipos de programas"
      onBack={goToProgramme}
      bottom={<OrvelButton label="Aplicar" wide onPressed={selected === current ? null : apply} />}
      contentStyle={styles.page}
    >
      <Heading size={24}>Sácale provecho a la app</Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
        Elige el programa de beneficios que se adapte a ti
      </Text>
      <ChoiceGroup label="Tipos de programas" style={styles.options}>
        {route.params.choice
          .filter(({code}) => code !== partnersOwn)
          .map(({code, name}) => (
            <ProgrammeOptionRow
              key={code}
              code={code}
              name={name}
              selected={code === selected}
              onPress={() => choose(code)}
            />
          ))}
      </ChoiceGroup>
    </Screen>
  )
})

type ProgrammeOptionRowProps = {code: number; name: AnyText; selected: boolean; onPress: () => void}

/**
 * The whole row is the radio button; the picture at its end only mirrors `selected`.
 */
function ProgrammeOptionRow({code, name, selected, onPress}: ProgrammeOptionRowProps) {
  return (
    <Tap role="radio" checked={selected} onPress={onPress} style={[styles.option, selected && styles.chosen]}>
      <Picture name={programmeIconForCode(code)} width={32} height={32} />
      <View style={styles.about}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{name}</Text>
        <Text numberOfLines={3} style={bodyTextStyle14(kitGreyText)}>
          {programmeDescriptionForCode(code)}
        </Text>
      </View>
      <Picture name={selected ? 'icon_radio_check.svg' : 'icon_radio_uncheck.svg'} width={20} height={20} />
    </Tap>
  )
}

/**
 * Each option has a border of the same width, and `chosen` changes only its colour, so selecting a
 * row does not shift the layout.
 */
const styles = StyleSheet.create({
  page: {paddingTop: 32},
  text: {marginTop: 4},
  options: {marginTop: 31, rowGap: 16},
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 16,
  },
  chosen: {borderColor: kitBlue},
  about: {flex: 1, rowGap: 2},
})
