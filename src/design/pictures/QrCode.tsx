import {useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import {toQR} from 'toqr'
import {Picture} from '../Picture'
import {Vector} from './Vector'

type QrCodeProps = {
  text: string
  size: number
  label?: string
  /** A picture in its middle: the code is then made so that it can be read all the same. */
  logo?: string
}

/** For another phone, a till or an attendant's terminal to read. */
export function QrCode({text, size, label = 'Código QR', logo}: QrCodeProps) {
  const [modules, svg] = useMemo(() => drawQr(text, !!logo), [text, logo])
  return (
    <View style={[styles.code, {width: size, height: size}]}>
      <Vector box={[modules, modules]} svg={svg} fit="xMidYMid meet" label={label} style={StyleSheet.absoluteFill} />
      {!!logo && (
        <View style={styles.logo}>
          <Picture name={logo} size={size * logoShare} />
        </View>
      )}
    </View>
  )
}

/** Of the code's side. */
export const logoShare = 0.2

/** Readers need a light edge, four modules wide. */
const edge = 4

const highestCorrection = 2

/** The side in modules, and the shapes. */
export function drawQr(text: string, isCovered = false): [number, string] {
  const cells = isCovered ? toQR(text, highestCorrection) : toQR(text)
  const side = Math.sqrt(cells.length)
  let path = ''
  cells.forEach((isDark, index) => {
    if (isDark) path += `M${(index % side) + edge} ${Math.floor(index / side) + edge}h1v1h-1z`
  })
  const whole = side + 2 * edge
  return [
    whole,
    `<path d="M0 0h${whole}v${whole}H0z" fill="#fff"/><path d="${path}" fill="#000" shape-rendering="crispEdges"/>`,
  ]
}

const styles = StyleSheet.create({
  code: {alignItems: 'center', justifyContent: 'center'},
  logo: {zIndex: 1},
})
