/*
 * Shows one button whose press starts the roulette preload, does not wait for it, and then runs
 * the flow, handing it a callback that shows a toast.
 */
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelToastController} from '@/design/toast'
import {continueWithRoulette, startRoulettePreload} from '@/features/loyalty'
import type {Exhibits} from './exhibits'

export const loyalty: Exhibits = {
  continueWithRoulette: () => (
    <OrvelButton
      size="normal"
      label="Ruleta"
      onPressed={() => {
        startRoulettePreload('COMBUSTIBLE_ASISTIDO', 60001, 20_000)
        // void discards the promise, so the press handler returns at once.
        void continueWithRoulette('Ir al comprobante', () => OrvelToastController.show('Comprobante'))
      }}
    />
  ),
}
