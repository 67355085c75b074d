import {StyleSheet, View} from 'react-native'
import {Motion} from './Motion'
import {kitBlue, kitDisabledFill, kitGreen} from './palette'

/** The brand's loader: a drop of fuel with a ring that runs around it. */
export function OrvelLoader({size}: {size: number}) {
  if (size <= 0) return null
  const line = Math.max(2, size * 0.07)
  const drop = size * 0.28
  const ring = {borderRadius: size / 2, borderWidth: line}
  return (
    <View role="progressbar" aria-label="Cargando" style={[styles.box, {width: size, height: size}]}>
      <View style={[StyleSheet.absoluteFill, ring, {borderColor: kitDisabledFill}]} />
      <Motion
        frames={[{degrees: 0}, {degrees: 360}]}
        ms={900}
        loops
        curve="linear"
        style={[StyleSheet.absoluteFill, ring, styles.arc]}
      />
      <Motion frames={[{scale: 0.8}, {scale: 1.05}, {scale: 0.8}]} ms={1200} loops curve="ease-in-out">
        <View style={[styles.drop, {width: drop, height: drop, borderRadius: drop / 2, borderTopLeftRadius: 1}]} />
      </Motion>
    </View>
  )
}

const styles = StyleSheet.create({
  box: {alignSelf: 'center', alignItems: 'center', justifyContent: 'center'},
  arc: {borderColor: 'transparent', borderTopColor: kitBlue, borderRightColor: kitBlue},
  drop: {backgroundColor: kitGreen, transform: [{rotate: '45deg'}]},
})
