import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {pageInFront} from '@/design/pageHandle'
import {LightStatusBar} from '@/design/overlays/LightStatusBar'
import {Picture} from '@/design/Picture'

/** How long the drawing moves once. */
const duration = 1800

/** Celebrates for a moment, and leads on by itself. */
export function CarbonActivationTransitionPage() {
  useEffect(() => {
    const page = pageInFront()
    const timer = setTimeout(() => page.replace('/huella-de-carbono', {isActive: true}), duration)
    return () => clearTimeout(timer)
  }, [])
  return (
    <View style={StyleSheet.absoluteFill}>
      <LightStatusBar />
      <Picture
        name="lib/assets/anim/transicion_perfil_activo_huella.json"
        width="100%"
        height="100%"
        fit="cover"
        label="Programa activado"
      />
    </View>
  )
}
