/*
 * Shows the banners of home in a carousel with a row of marks below. The carousel reports its
 * page, which moves the long mark, and a tap opens the banner at that index. With more than one
 * banner it runs by itself in a circle. The parent gives it a new key when the number of banners
 * changes, so `page` starts again at 0 and cannot point past a shorter list.
 */
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {useAfterFirstRender} from '@/design/lists/useAfterFirstRender'
import {Motion} from '@/design/motion/Motion'
import {imageGround, NetworkImage} from '@/design/NetworkImage'
import {useIsInFront} from '@/design/overlays/useIsInFront'
import {kitBlue, kitNavyText, kitOptionBorder} from '@/design/palette'
import {titleTextStyle16} from '@/design/text'
import type {Banner} from '@/session/userData'
import {logCurrentBanners} from './homeBanners'
import {openBanner} from './openBanner'

/**
 * Shared by the carousel and the filling of the current mark. They have to agree, or the mark
 * would be full too early or too late.
 */
const interval = 4000

export function HomeBannerCarousel({banners}: {banners: Banner[]}) {
  const [page, setPage] = useState(0)
  // Until this is true only the banner of the current page is built, so the first render does not
  // wait for pictures that are out of sight.
  const isAfterFirstRender = useAfterFirstRender()
  const isInFront = useIsInFront()
  const isCircle = banners.length > 1
  // Joined into one string because effects compare by identity and `map` returns a new array at
  // each render. Banners are logged again only when their ids or their order change.
  const ids = banners.map(({id}) => id).join('\n')
  useEffect(() => void logCurrentBanners(ids.split('\n')), [ids])
  return (
    <View style={styles.frame}>
      <BannerCarousel
        itemCount={banners.length}
        itemBuilder={index => (isAfterFirstRender || index === page) && <BannerCard banner={banners[index]!} />}
        infinite={isCircle}
        autoPlay={isCircle}
        autoPlayIntervalMs={interval}
        transitionMs={1200}
        onPageChanged={setPage}
        onItemTap={index => openBanner(banners[index]!)}
      />
      <BannerPageIndicator page={page} count={banners.length} isPlaying={isInFront && isCircle} />
    </View>
  )
}

/**
 * The `||` gives the picture a spoken label even when the title is empty, not only when it is
 * missing.
 */
function BannerCard({banner: {codigoImagen, halfmodal}}: {banner: Banner}) {
  return (
    <View style={styles.card}>
      <NetworkImage
        url={codigoImagen}
        placeholder="lib/assets/Banner_transparentes.png"
        loading={imageGround}
        caption={
          <Text numberOfLines={3} style={[titleTextStyle16(kitNavyText), styles.title]}>
            {halfmodal?.titulo}
          </Text>
        }
        label={halfmodal?.titulo || 'Promoción'}
        style={styles.image}
      />
    </View>
  )
}

/** A mark for each banner. The current one fills up until the next banner appears. */
function BannerPageIndicator({page, count, isPlaying}: {page: number; count: number; isPlaying: boolean}) {
  // The blue filling starts 32 points to the left, fully cut off by its mark, and moves in at
  // constant speed. Its key changes when playing starts or stops, so it begins again from empty
  // when home returns to the front, and stands still and full otherwise.
  return (
    <View role="img" aria-hidden style={styles.marks}>
      {Array.from({length: count}, (_, mark) => (
        <View key={mark} style={[styles.mark, mark === page && styles.current]}>
          {mark === page && (
            <Motion
              key={String(isPlaying)}
              frames={isPlaying ? [{x: -32}, {x: 0}] : [{x: 0}, {x: 0}]}
              ms={interval}
              curve="linear"
              style={styles.filling}
            />
          )}
        </View>
      ))}
    </View>
  )
}

/**
 * The current mark is 32 wide and the others 8, so the row keeps its width whichever banner is
 * shown: three marks with gaps take 64. `overflow` hides the part of the filling that has not
 * arrived.
 */
const styles = StyleSheet.create({
  frame: {width: '100%', aspectRatio: 343 / 136},
  card: {flexGrow: 1, paddingHorizontal: 16},
  image: {flexGrow: 1, borderRadius: 12},
  title: {position: 'absolute', top: 20, left: 16, width: '52%'},
  marks: {flexDirection: 'row', justifyContent: 'center', columnGap: 8, marginTop: 10},
  mark: {width: 8, height: 4, borderRadius: 11, overflow: 'hidden', backgroundColor: kitOptionBorder},
  current: {width: 32},
  filling: {width: 32, height: 4, borderRadius: 11, backgroundColor: kitBlue},
})
