/*
 * Tells the user that no store is near, or that the location is unknown, either as a sheet over
 * the page where the search began or as a page of its own. Both forms share `Explanation` for the
 * words and `Buttons` for the two ways on. They differ in how they close and in how they open the
 * map.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {closeRoute, currentPageName, openOver, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {tagFunnel} from '@/platform/analytics'
import {position} from '@/platform/position'

/** Shown when the user's location is unknown, so that a store may still be near. */
const unfound = {
  title: 'No pudimos encontrarte',
  text: 'Aún no sabemos dónde estás. Elige en el mapa la tienda en la que quieres comprar.',
}

/**
 * Both handlers may return anything, for example a promise; `leave` doesn't wait for the result of
 * `onLeave`.
 */
type ButtonsProps = {onLeave: () => unknown; onLook?: () => unknown}

const openStores = () => openRoute('/map', {mode: 'tindra'})

/** A user who leaves a store of the map returns to the page below the sheet. */
const openStoresOver = () => (currentPageName() === '/hq' ? openStores() : openOver(openStores))

/** Opens on top of the page on which the search began. */
export const StoreNotFoundSheet = ({onClose}: {onClose: () => void}) => (
  <Sheet onClose={onClose} style={styles.sheet}>
    <View style={styles.close}>
      <CloseControl onPress={() => onClose()} on="sheet" />
    </View>
    <Picture name="tindra_not_found_illustration_modal.svg" height={140} />
    <Explanation
      text={
        'Lo sentimos, no tienes tiendas cercanas\na tu ubicación. Te recomendamos revisar las\ntiendas disponibles.'
      }
    />
    <Buttons onLeave={onClose} onLook={openStoresOver} />
  </Sheet>
)

/**
 * Used when the search replaces the page before it, so there is no back button, and leaving means
 * closing this route. It passes no `onLook`, so `Buttons` opens the map with plain `openRoute`,
 * without looking at the page below as the sheet does.
 */
export const StoreNotFoundPage = () => (
  <Screen
    hasBack={false}
    action={<CloseControl />}
    contentStyle={styles.page}
    bottom={<Buttons onLeave={closeRoute} />}
  >
    <Picture name="tindra_not_found_illustration.svg" height={180} />
    <Explanation
      text={
        'Lo sentimos, no tienes tiendas cercanas\na tu ubicación. Te recomendamos\nrevisar las tiendas disponibles.'
      }
    />
  </Screen>
)

function Explanation({text}: {text: string}) {
  // The initializer of `useState` runs once, so the words don't change under the reader's eyes if
  // a location arrives later. With a location, `text` comes from the caller; without one,
  // `unfound` replaces the title and the text together.
  const [told] = useState(() =>
    position.present ? {title: 'No te encontramos cerca de\nuna tienda Tindra', text} : unfound,
  )
  return (
    <View style={styles.texts}>
      <Text style={bodyTextStyle14(kitGreyText)}>Ubicación actual</Text>
      <Heading size={20} style={styles.centred}>
        {told.title}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{told.text}</Text>
    </View>
  )
}

function Buttons({onLeave, onLook = openStores}: ButtonsProps) {
  // The page or sheet is left before the event is sent. The event is the same for both forms, so
  // analytics can't tell them apart by it.
  const leave = () => {
    onLeave()
    tagFunnel('modal_informacion_clic', 'tinCliUbi', {
      boton_cta: 'VolverInicio',
      componenteUi_nombre: 'tinCliUbi_modal_noTeEncontramos',
    })
  }
  return (
    <View style={styles.buttons}>
      <OrvelButton label="Volver al inicio" style={OrvelButtonStyle.text} wide onPressed={leave} />
      <OrvelButton label="Ver tiendas" wide onPressed={onLook} />
    </View>
  )
}

/**
 * The sheet centres its children, so `close` and `buttons` must set their own alignment: the cross
 * moves to the end of the row, and the buttons take the full width.
 */
const styles = StyleSheet.create({
  sheet: {alignItems: 'center', paddingHorizontal: 24, paddingTop: 20, paddingBottom: 24, rowGap: 20},
  page: {alignItems: 'center', justifyContent: 'center', rowGap: 24},
  close: {alignSelf: 'flex-end'},
  texts: {alignItems: 'center', rowGap: 8},
  centred: {textAlign: 'center'},
  buttons: {alignSelf: 'stretch', rowGap: 8},
})
