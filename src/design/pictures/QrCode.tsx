import {useMemo} from 'react'
import {StyleSheet, View} from 'react-native'
import {toQR} from 'toqr'
import {Picture} from '../Picture'
import {Vector} from './Vector'

type QrCodeProps = {
  text: string
  size: number
  label?: string
  /** Picture in the centre. The code then has a higher error correction, so that it stays readable. */
  logo?: string
}

/** A QR code for another phone, a cash register or an attendant's terminal. */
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

/** Width of the logo as a share of the code. */
export const logoShare = 0.2

/** Scanners need a light border of four modules. */
const edge = 4

const highestCorrection = 2

/** Returns the side length in modules and the SVG markup. */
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
