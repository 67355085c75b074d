/*
 * Shows a participant how much CO2e was compensated this year, what that amounts to in everyday
 * equivalents, and a card for leaving the programme. All figures derive from one number of
 * kilograms in the user's data: the summary prints it, and each equivalence card multiplies out
 * its own quantity through annualQuantity. One loading flag switches the summary and the cards
 * from placeholders to figures together.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeService} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitCardBorder, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {bodyTextStyle14, boldTextStyle, buildTextStyle, captionTextStyle12} from '@/design/text'
import {userDataState} from '@/session/appState'
import {withThousandsDots} from '@/values/thousands'
import {CarbonFaqButton} from './CarbonFaqButton'
import {EquivalenceCards} from './EquivalenceCards'
import {annualQuantity, loadCarbonEquivalences} from './equivalences'
import {openDeactivationDialog} from './openDeactivationDialog'

/** The participant's annual summary. */
export const CarbonActiveProfilePage = observer(function CarbonActiveProfilePage() {
  // The function is passed, not called, so React runs it once when the page mounts, and later
  // renders keep the same equivalences.
  const [equivalences] = useState(loadCarbonEquivalences)
  const [isLoading, setIsLoading] = useState(true)
  // The placeholders last a fixed second and don't wait for a request, since the kilograms are
  // read from data already in memory. The cleanup stops the timer if the page is left sooner.
  useEffect(() => {
    const timer = setTimeout(() => setIsLoading(false), 1000)
    return () => clearTimeout(timer)
  }, [])
  // Read during rendering inside an observer, so new user data updates the summary and the
  // equivalences without a reload.
  const kilograms = userDataState.current.huellaCarbonoAnoActual

  return (
    <Screen
      title="Huella de carbono"
      onBack={closeService}
      action={<CarbonFaqButton origin="seccion perfil activo" />}
      contentStyle={styles.page}
    >
      <View style={styles.picture}>
        <Picture name="tu_aporte_activated_footprint.svg" height={211} />
      </View>
      <Heading size={16} style={styles.heading}>
        Resumen anual
      </Heading>
      <View style={styles.card}>
        <Picture name="icon_leaf_footprint.svg" size={32} />
        <View style={styles.texts}>
          {isLoading ? (
            <ShimmerBox width={80} height={18} borderRadius={6} />
          ) : (
            <Text style={buildTextStyle({color: kitNavyText, size: 18, weight: 700})}>
              {`${withThousandsDots(kilograms)} kg`}
            </Text>
          )}
          <Text style={bodyTextStyle14(kitGreyText)}>CO2e compensados</Text>
        </View>
      </View>
      <Heading size={16} style={styles.heading}>
        Tu aporte es equivalente a:
      </Heading>
      <EquivalenceCards
        equivalences={equivalences}
        quantityOf={factor => annualQuantity(kilograms, factor)}
        isLoading={isLoading}
      />
      <Heading size={16} style={styles.heading}>
        Programa activo
      </Heading>
      <CarbonConfigurationCard />
    </Screen>
  )
})

/**
 * Lays out icon, texts and button in a row. The texts take all the width that is left, which keeps
 * the button at the right edge. The button only opens the dialog; leaving the programme is decided
 * there.
 */
function CarbonConfigurationCard() {
  return (
    <View style={[styles.card, styles.programme]}>
      <View style={styles.icon}>
        <Picture name="icon_fidelidad_footprint.svg" size={24} />
      </View>
      <View style={styles.texts}>
        <Text style={boldTextStyle(kitNavyText)}>Huella de carbono</Text>
        <Text style={captionTextStyle12(kitGreyText)}>Configuración</Text>
      </View>
      <OrvelButton
        label="Desactivar"
        size="small"
        style={OrvelButtonStyle.outlined}
        onPressed={openDeactivationDialog}
      />
    </View>
  )
}

/**
 * `programme` is applied after `card`, and the later style wins, so its white background replaces
 * the blue one while padding and corners stay.
 */
const styles = StyleSheet.create({
  page: {rowGap: 16},
  picture: {alignItems: 'center'},
  heading: {marginTop: 8},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderRadius: 16,
    backgroundColor: kitSurfaceBlue,
  },
  programme: {borderWidth: 1, borderColor: kitCardBorder, backgroundColor: kitWhite},
  texts: {flex: 1, rowGap: 2},
  icon: {padding: 8, borderRadius: 12, backgroundColor: kitSurfaceBlue},
})
