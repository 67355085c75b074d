/*
 * Supplies gallery exhibits for larger design components, keyed by the names of the components
 * they show. A component that needs a whole screen is wrapped by `page`, which draws only a button
 * in the gallery and opens the component through `ask` when pressed. The `close` function handed
 * to the drawing answers that question, so a control inside the exhibit has to call it. Smaller
 * cards are drawn in place. The map, the hiding panel and the tour keep state, so they are
 * components of their own and their hooks don't run inside a drawing callback.
 */
import {useRef, useState, type ReactNode} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {BottomActionLayout} from '@/design/panels/BottomActionLayout'
import {CollapsingImageHeader} from '@/design/panels/CollapsingImageHeader'
import {DashedOutlineBox} from '@/design/panels/DashedOutlineBox'
import {DetailHeaderImage, FloatingCloseButton} from '@/design/panels/DetailHeaderImage'
import {GradientCardBackdrop} from '@/design/panels/GradientCardBackdrop'
import {HidingPanel, useHideOnScroll} from '@/design/panels/HidingPanel'
import {OrvelButton} from '@/design/OrvelButton'
import {MapCamera} from '@/design/map/MapCamera'
import {OrvelMap} from '@/design/map/OrvelMap'
import {hairline, kitBannerBlue, kitNavy, kitWhite} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {PointsBadge} from '@/design/purchases/PointsBadge'
import {PromotionCard} from '@/design/purchases/PromotionCard'
import {ask} from '@/design/questions'
import {buildTextStyle} from '@/design/text'
import {useNextTourStep} from '@/design/notices/tour'
import {TourHost} from '@/design/notices/TourHost'
import {localOrigin} from '@/platform/localOrigin'
import {nothing, type Exhibits} from './exhibits'

/**
 * A function, so that `localOrigin()` is asked when an exhibit is drawn and not while the module
 * loads. The words in the query are percent-encoded by hand: a space has to be written as `%20`.
 */
const photo = () => `${localOrigin()}/resources/campaigns/tall/gift.svg?title=Un%20regalo&text=Para%20ti`

const text = (words: string) => <Text style={[buildTextStyle(), styles.text]}>{words}</Text>

/**
 * Works in two stages: the outer call happens once, when `views` is built, and `draw` runs only
 * after a press. The answer carries no value, because nothing here waits for the result of `ask`.
 */
const page = (draw: (close: () => void) => ReactNode) => () => (
  <OrvelButton size="normal" label="Abrir" onPressed={() => ask(answer => draw(() => answer()), 'page')} />
)

/** More stations than a country has, to test the speed of the map. */
const manyPumps = Array.from({length: 5000}, (_, index) => ({
  id: String(index),
  latitude: -33.45 + Math.sin(index * 12.9898) * (index % 3 ? 0.2 : 12),
  longitude: -70.65 + Math.sin(index * 78.233) * (index % 3 ? 0.2 : 1),
  picture: index % 4 ? 'pin_orvel_station.png' : 'pin_shell.png',
  label: `Estación ${index}`,
}))

/**
 * The markers' places come from sines of the index, so they are the same at each start. Index 1
 * and 2 lie within 0.2 degrees of the centre, while index 3, like other multiples of 3, can be up
 * to 12 degrees of latitude and 1 of longitude away. The map thus has both a dense crowd and
 * markers far outside it.
 */
function MapOfPumps() {
  // The initialiser function runs only on the first render. A camera created directly in the JSX
  // would be replaced whenever a selection renders this component again.
  const [camera] = useState(() => new MapCamera({latitude: -33.4378, longitude: -70.6504}, 13))
  // Undefined means that no marker is selected, which is the case at the start and again after
  // `onTap`.
  const [selected, setSelected] = useState<string>()
  return (
    <OrvelMap
      camera={camera}
      markers={manyPumps}
      selected={selected}
      ownPosition={camera.start}
      onMarkerTap={setSelected}
      onTap={() => setSelected(undefined)}
    />
  )
}

/**
 * Keys are shown component names, and one key holds two names because those components are shown
 * together. Each exhibit made with `page` ties `close` to a control of its own: a floating button,
 * the leading icon or an ordinary button.
 */
export const views: Exhibits = {
  OrvelMap: page(close => (
    <View style={{flex: 1}}>
      <MapOfPumps />
      <FloatingCloseButton onPressed={close} />
    </View>
  )),
  CollapsingImageHeader: page(close => (
    <CollapsingImageHeader imageUrl={photo()} leadingIconName="back_arrow.svg" onLeadingPressed={close}>
      {text('Un texto largo que se desliza bajo la foto. '.repeat(60))}
    </CollapsingImageHeader>
  )),
  BottomActionLayout: page(close => (
    <BottomActionLayout
      content={text('El botón queda sobre el borde inferior.')}
      buttonLabel="Cerrar"
      onPressed={close}
      barColor={kitBannerBlue}
      horizontalPadding={16}
    />
  )),
  'DetailHeaderImage, FloatingCloseButton': page(close => (
    <View style={styles.page}>
      <DetailHeaderImage imageUrl={photo()} />
      <FloatingCloseButton onPressed={close} />
    </View>
  )),
  PicturePage: page(close => (
    <PicturePage
      picture="lib/assets/svg/man_headset.svg"
      title="Una página con imagen"
      text="Cuenta una sola cosa."
      bottom={<OrvelButton label="Entendido" wide onPressed={close} />}
    />
  )),
  HidingPanel: page(close => <Hiding onClose={close} />),
  TourHost: page(close => <Tour onClose={close} />),
  // This exhibit and those after it are drawn directly in the gallery, so they get no `close`.
  GradientCardBackdrop: () => (
    <GradientCardBackdrop cardColor={kitWhite} topColor={kitNavy} radius={24}>
      {text('Una tarjeta sobre dos colores.')}
    </GradientCardBackdrop>
  ),
  PointsBadge: () => <PointsBadge caption="Acumulaste con esta compra" points={1234567} />,
  DashedOutlineBox: () => (
    <DashedOutlineBox colour={hairline} dashLength={8} gapLength={6} strokeWidth={1} radii={[16, 16, 16, 16]}>
      {text('Con borde de guiones.')}
    </DashedOutlineBox>
  ),
  // The surrounding box sets the bounds of the card, 240 wide and 140 high. Opening the promotion
  // does nothing here.
  PromotionCard: () => (
    <View style={{height: 140, width: 240}}>
      <PromotionCard promotion={{CodigoImagen: '', TituloPromocion: 'Café gratis'}} onOpen={nothing} />
    </View>
  ),
}

/**
 * The panel is a sibling of the `ScrollView`, not its child, so it stays in place while the text
 * moves. The sentence is repeated 90 times to make the text long enough to scroll.
 */
function Hiding({onClose}: {onClose: () => void}) {
  // Both values must come from the same call: the scroll events passed to `onScroll` decide the
  // `isShown` that the panel follows. The throttle of 16 milliseconds is about one event per frame
  // at 60 frames a second.
  const {isShown, onScroll} = useHideOnScroll()
  return (
    <View style={styles.page}>
      <ScrollView onScroll={onScroll} scrollEventThrottle={16}>
        {text('El botón se va al bajar y vuelve al subir. '.repeat(90))}
      </ScrollView>
      <View style={styles.panel}>
        <HidingPanel isShown={isShown}>
          <OrvelButton label="Volver" wide onPressed={onClose} />
        </HidingPanel>
      </View>
    </View>
  )
}

function Tour({onClose}: {onClose: () => void}) {
  // The ref is empty until the `View` around the button is mounted. The step therefore receives
  // the ref object itself and not its `current`, which would still be null on the first render.
  const target = useRef<View>(null)
  // A new version each time, because a tour is shown only once.
  const [version] = useState(() => Date.now())
  // `version` comes from state because `Date.now()` written here would give the host a different
  // version on each render. The same `target` is used in the step and on the `View`, which ties
  // the hole to the button.
  return (
    <TourHost
      id="gallery"
      version={version}
      steps={[{target, hole: {shape: 'rounded', radius: 24}, padding: 4, placement: 'below', tooltip: <TourBubble />}]}
    >
      <View style={styles.page}>
        <View ref={target}>
          <OrvelButton label="Volver" wide onPressed={onClose} />
        </View>
      </View>
    </TourHost>
  )
}

/**
 * Used as the tooltip of the tour's step, so that its hook runs under `TourHost`. The tour has a
 * single step, so pressing the button leaves no further one to show.
 */
function TourBubble() {
  const next = useNextTourStep()
  return <OrvelButton size="small" label="Entendido" onPressed={next} />
}

/**
 * `panel` is placed from the edge of the page, which padding doesn't move: it starts at 16 while
 * the scrolled text starts at 80. That leaves 64 units for the button above the text.
 */
const styles = StyleSheet.create({
  page: {flex: 1, paddingTop: 80, backgroundColor: kitWhite},
  panel: {position: 'absolute', top: 16, left: 24, right: 24},
  text: {padding: 24},
})
