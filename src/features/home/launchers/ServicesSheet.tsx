/*
 * Shows all services by category in a sheet and starts the one that is pressed. Opening logs the
 * click, waits briefly for missing settings, refreshes the shared lists and only then draws the
 * sheet. The sheet reads those lists, and each button passes its service to startService. Most
 * presses close the sheet first, but a service can ask to keep it.
 */
import {useEffect} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitBlack, kitNavyText, kitOptionBorder, kitWhite, paleGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {waitBriefly} from '@/design/loading/waitBriefly'
import {ask} from '@/design/questions'
import {useScreenSize} from '@/design/screen'
import {Sheet} from '@/design/Sheet'
import {Tap} from '@/design/Tap'
import {captionTextStyle12} from '@/design/text'
import {appRemoteSettings, untilSettingsArrive} from '@/session/remoteSettings'
import {logSeeAllClick, logSheetView} from './launcherEvents'
import {NewBadge} from './NewBadge'
import {categories, serviceCategories, type SheetButton} from './ServiceCategories'
import {startService} from './services'

/** The sheet "Descubre más": all services by category. */
export async function openServicesSheet(): Promise<void> {
  // Logged before the wait, so that the click counts even if the settings are slow.
  logSeeAllClick()
  // On the first start the remote configuration may still be loading.
  if (!appRemoteSettings.modalLauncherButtons.length) await waitBriefly(untilSettingsArrive())
  // The lists are plain arrays whose changes cause no new render, so they must be filled before
  // the sheet is drawn.
  serviceCategories().refresh()
  await ask(answer => <ServicesSheet onClose={answer} />, 'sheet').answered
}

/**
 * The order of the categories is that of their declaration, not of the configuration. A category
 * without buttons still shows its title.
 */
function ServicesSheet({onClose}: {onClose: () => void}) {
  const {lists} = serviceCategories()
  const {width} = useScreenSize()
  const buttonWidth = width * 0.28
  // Spreads three buttons over the full row: at a width of 360 each is 100.8 wide and the gap is
  // (360 - 32 - 302.4) / 2 = 12.8. The margin must match the padding of the column, or the third
  // button could wrap.
  const columnGap = (width - 2 * margin - 3 * buttonWidth) / 2
  // The empty list reports one view per opening, not one per render.
  useEffect(logSheetView, [])
  return (
    <Sheet onClose={onClose} above={100} dim={0.8} background={paleGround} scrolls={false}>
      <View style={styles.handle} />
      <Heading size={16} color={kitBlack} style={styles.title}>
        Descubre más
      </Heading>
      <ScrollView contentContainerStyle={styles.column}>
        {Object.entries(categories).map(([category, title]) => (
          <View key={category}>
            <Heading size={14} weight={500} color={kitBlack} style={styles.category}>
              {title}
            </Heading>
            <View style={[styles.grid, {columnGap}]}>
              {lists[category as keyof typeof lists].map(button => (
                <ServiceGridButton key={button.id} button={button} width={buttonWidth} onClose={onClose} />
              ))}
            </View>
          </View>
        ))}
      </ScrollView>
    </Sheet>
  )
}

type ServiceGridButtonProps = {button: SheetButton; width: number; onClose: () => void}

function ServiceGridButton({button: {label, isNew, service}, width, onClose}: ServiceGridButtonProps) {
  const press = () => {
    // Closing comes first, so that the sheet is already answered when the service opens.
    if (!service.keepsSheet) onClose()
    startService(service, 'sheet')
  }
  return (
    <Tap onPress={press} style={[styles.button, {width}]}>
      <Picture name={service.icon} width={32} height={32} />
      <Text numberOfLines={2} style={[captionTextStyle12(kitNavyText), styles.label]}>
        {label}
      </Text>
      {isNew && (
        <View style={styles.badge}>
          <NewBadge />
        </View>
      )}
    </Tap>
  )
}

/** Points on each side. */
const margin = 16

/**
 * These styles read margin while the module loads, so it has to be declared above them. A badge at
 * top -10 fills just the rowGap of 10 between two rows of buttons.
 */
const styles = StyleSheet.create({
  handle: {
    alignSelf: 'center',
    width: 35,
    height: 4,
    marginTop: 8,
    marginBottom: 16,
    borderRadius: 2,
    backgroundColor: kitOptionBorder,
  },
  title: {textAlign: 'center', marginBottom: 24},
  column: {paddingHorizontal: margin, paddingBottom: 16},
  category: {marginBottom: 16},
  grid: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 10, marginBottom: 24},
  button: {
    height: 90,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 6,
    paddingHorizontal: 6,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  label: {textAlign: 'center'},
  badge: {position: 'absolute', top: -10, left: 0, right: 0, alignItems: 'center'},
})
