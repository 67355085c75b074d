/*
 * Offers the ways to search for an account, depending on the remote settings. With the motorway
 * tag search there are two tiles, one for categories and one for highways; without it a single
 * button at the bottom leads to the categories. Each handler opens its route first and then
 * reports the choice to the analytics, and the category tile and the button share the same path
 * into the categories.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Badge} from '@/design/notices/Badge'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitNavyText, kitOptionBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {logBillsView, tagBillsButton} from '../billEvents'
import {accountSearch} from '../search/AccountSearch'
import {needsWallet, WalletActivationCard} from './walletActivation'

/** Asks how to look for an account. A user without accounts starts here. */
export const SearchTypeChoiceScreen = observer(function SearchTypeChoiceScreen() {
  const {motorwayTagSearch, newMotorwayTagSearch} = servicesPayRemoteSettings
  // The setting motorwayTagSearch decides between the button and the tiles, so exactly one of them
  // is on the screen. The wallet card depends on needsWallet() alone and can appear with either.
  return (
    <Screen
      hasSystemBack={false}
      bottom={!motorwayTagSearch && <OrvelButton label="Agregar cuenta" wide onPressed={addAccount} />}
      contentStyle={styles.page}
    >
      <View style={styles.picture}>
        <Picture name="welcome-landscape.svg" width={200} height={160} />
      </View>
      <Heading size={24} style={styles.title}>
        Paga todas tus cuentas y autopistas en un sólo lugar
      </Heading>
      {needsWallet() && <WalletActivationCard />}
      {motorwayTagSearch && (
        <View style={styles.ways}>
          <Text style={subtitleTextStyle({color: kitNavyText})}>Buscar cuentas</Text>
          <View style={styles.row}>
            <Way icon="apps.svg" label="Por Categoría" onPress={searchByCategory} />
            <Way icon="tagtotal.svg" label="TAG Autopistas" onPress={searchHighways} isNew={newMotorwayTagSearch} />
          </View>
        </View>
      )}
    </Screen>
  )
})

type WayProps = {icon: string; label: string; isNew?: boolean; onPress: () => unknown}

/**
 * The badge is a sibling of the Tap and lies over its upper edge. Its style ignores touches, so
 * that a tap on the badge still reaches the tile.
 */
const Way = ({icon, label, isNew = false, onPress}: WayProps) => (
  <View style={styles.way}>
    <Tap onPress={onPress} reach={0} style={styles.tile}>
      <Picture name={icon} width={32} height={32} />
      <Text style={captionTextStyle12(kitNavyText)}>{label}</Text>
    </Tap>
    {isNew && (
      <View style={styles.new}>
        <Badge text="Nuevo" color={kitBlue} />
      </View>
    )}
  </View>
)

/**
 * The section is 'categoria' or 'tag' for the tiles and 'continuar' for the bottom button.
 */
const logChoice = (seccion: string) => AmplitudService.logEvent('seleccionTipoBusquedaPdc', {seccion})

/**
 * Both the category tile and the bottom button come through here and send the same view and button
 * tag. Only what the callers log themselves tells the two apart.
 */
function openCategories() {
  openRoute('/cuentas/categorias')
  logBillsView(152, '/pagCueAgrCueCat_categorias', 'Pago de Cuentas - Agregar cuentas por categorias')
  tagBillsButton('pagCueOnb', 'PagCueOnb_boton_[Por categoría]')
}

function searchByCategory() {
  openCategories()
  logChoice('categoria')
}

function searchHighways() {
  // Must come before the route opens, so that the highways page doesn't start with what an earlier
  // search left under 'tag'.
  accountSearch().forget('tag')
  openRoute('/cuentas/buscar-autopistas')
  tagBillsButton('pagCueOnb', 'PagCueOnb_boton_[TagTotal]')
  logChoice('tag')
}

function addAccount() {
  // The same event is logged from the list of accounts with the origin 'Con cuentas'; the origin
  // separates first accounts from further ones.
  AmplitudService.logEvent('agregarCuenta', {origen: 'Sin cuentas'})
  openCategories()
  logChoice('continuar')
}

/**
 * The negative top lets the badge stick out over the tile's border, and the row's equal flex gives
 * both tiles the same width.
 */
const styles = StyleSheet.create({
  page: {rowGap: 24, paddingTop: 12},
  picture: {alignItems: 'center'},
  title: {textAlign: 'center'},
  ways: {rowGap: 20},
  row: {flexDirection: 'row', columnGap: 8},
  way: {flex: 1},
  tile: {
    minHeight: 88,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 6,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 16,
  },
  new: {position: 'absolute', top: -10, right: 16, pointerEvents: 'none'},
})
