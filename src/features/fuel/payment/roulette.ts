/** Asks, while the payment is still on the screen, whether it brings a turn of the prize wheel. */
export function startRoulettePreload(_origin: string, _station: number, _pesos: number): void {}

/** The wheel first, where there is one; then on. */
export const continueWithRoulette = (_label: string, goOn: () => unknown) => void goOn()
