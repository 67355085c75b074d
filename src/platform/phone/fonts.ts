import {Figtree_400Regular} from '@expo-google-fonts/figtree/400Regular'
import {Figtree_500Medium} from '@expo-google-fonts/figtree/500Medium'
import {Figtree_700Bold} from '@expo-google-fonts/figtree/700Bold'
import {Figtree_800ExtraBold} from '@expo-google-fonts/figtree/800ExtraBold'
import {loadAsync} from 'expo-font'
import {log} from '../log'

export type FontWeight = 400 | 500 | 700 | 800

/** Returns the text style for a weight of the app's typeface. On phones, each weight is a font family of its own. */
export function fontFace(weight: FontWeight): {fontFamily: string; fontWeight?: FontWeight} {
  return {fontFamily: `TTNorms-${weight}`}
}

export const startsWithFonts = false

/** Loads the typeface. Never rejects: if it fails, text appears in the system's font. */
export function loadFonts(): Promise<void> {
  return loadAsync({
    'TTNorms-400': Figtree_400Regular,
    'TTNorms-500': Figtree_500Medium,
    'TTNorms-700': Figtree_700Bold,
    'TTNorms-800': Figtree_800ExtraBold,
  }).catch(error => log.error('[loadFonts] The typeface could not be loaded', error))
}
