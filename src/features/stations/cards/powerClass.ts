/**
 * Picks the icon for a charger's power class and splits the class's name into a label and a power
 * range.
 */
const icons = ['icon_slow_power.svg', 'icon_medium_power.svg', 'icon_fast_power.svg', 'icon_ultra_fast_power.svg']

/**
 * Codes count from 1, so 2 gives the medium icon; 0, 5 or any other code outside the list falls
 * back to the slow one.
 */
export const powerClassIconAsset = (code: number) => icons[code - 1] ?? icons[0]!

/**
 * The pattern for a single power must stay last: it would also match "Lenta 7 - 22 kW", but split
 * it into "Lenta 7 -" and "22 kW".
 */
const patterns = [/^(.+?)\s+(\d+\s*-\s*\d+\s*kW)$/, /^(.+?)\s+(\d+\s*kW\s*-\s*\d+\s*kW)$/, /^(.+?)\s+(\d+\+?\s*kW)$/]

/** Reads for example "Lenta 7 - 22 kW". */
export function splitPowerName(name: string): [label: string, range: string] {
  const parts = patterns.map(pattern => pattern.exec(name)).find(Boolean)
  return parts ? [parts[1]!, parts[2]!] : [name, '']
}
