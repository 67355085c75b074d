/** What a kilogram of compensated emissions amounts to in everyday terms. */
export type CarbonEquivalence = {
  leadText: string
  icon: string
  unit: string
  trailingText: string
  /** Units for each kilogram. */
  factor: number
}

export const carbonEquivalences: CarbonEquivalence[] = [
  {
    leadText: 'Reciclar',
    icon: 'bottle_eco_illustration.svg',
    unit: 'botellas',
    trailingText: 'de plástico',
    factor: 8.339171,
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
