/*
 * Shows a full-screen animation for a fixed time and then moves on by itself.
 */
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {usePage} from '@/design/pageHandle'
import {LightStatusBar} from '@/design/overlays/LightStatusBar'
import {Picture} from '@/design/Picture'

/** Milliseconds of one run of the animation. */
const duration = 1800

/** Plays an animation once, then opens the programme's page. */
export function CarbonActivationTransitionPage() {
  const page = usePage()
  useEffect(() => {
    // Replaces this page instead of opening another on top, so going back doesn't replay the
    // animation. isActive states the new membership, which the user's record may not show yet.
    const timer = setTimeout(() => page.replace('/huella-de-carbono', {isActive: true}), duration)
    // Without this, a page left early would still navigate when the time is up.
    return () => clearTimeout(timer)
  }, [page])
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
