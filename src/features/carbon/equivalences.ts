import {decimalText, withThousandsDots} from '@/values/thousands'

/** An everyday quantity that stands for a kilogram of compensated emissions. */
export type CarbonEquivalence = {
  leadText: string
  icon: string
  unit: string
  trailingText: string
  /** Units per kilogram. */
  factor: number
}

export const bottlesPerKilogram = 8.339171

export const loadCarbonEquivalences = (): CarbonEquivalence[] => [
  {
    leadText: 'Reciclar',
    icon: 'bottle_eco_illustration.svg',
    unit: 'botellas',
    trailingText: 'de plástico',
    factor: bottlesPerKilogram,
  },
  {
    leadText: 'El crecimiento de',
    icon: 'tree_eco_illustration.svg',
    unit: 'árboles',
    trailingText: 'en un año',
    factor: 0.1,
  },
  {leadText: 'No comer', icon: 'meat_eco_illustration.svg', unit: 'kg', trailingText: 'de carne', factor: 0.03125},
]

/** Rounds to tenths, which are rounded to whole numbers on the screen: 2.47 trees become 2.5, and are shown as 3. */
export const annualQuantity = (kilograms: number, factor: number) => Number((kilograms * factor).toFixed(1))

/** Bottles and trees are whole ("1.255"), kilograms have a decimal ("0,4"). */
export function formatEquivalenceQuantity(unit: string, quantity: number): string {
  return unit === 'kg' ? decimalText(quantity, 1, 1) : withThousandsDots(quantity)
}
