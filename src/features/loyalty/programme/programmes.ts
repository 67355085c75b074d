/**
 * Holds the texts, icons and tags of the programmes, keyed by the back end's numeric code, and
 * looks them up with a fallback for most of what an entry leaves out. Entries are partial: code 1
 * has only a description, so its key becomes 'other' and its icon the default one.
 */
type Programme = {key?: string; description?: string; icon?: string; click?: string}

const programmes: Partial<Record<number, Programme>> = {
  0: {
    description: 'No acumulas descuentos ni beneficios. (no recomendado)',
    click: 'brio_checkbox_tipoPrograma_sinBeneficios',
  },
  1: {description: 'Acumula millas con cada compra en estaciones de servicio Orvel.'},
  2: {key: 'viaje'},
  4: {
    key: 'uber',
    description: 'Cada vez que cargas combustible ganas dctos x litro',
    icon: 'icon_fidelity_driving_partner.svg',
    click: 'brio_checkbox_tipoPrograma_socioConductor',
  },
  5: {
    key: 'puntos',
    description: 'Completa misiones, acumula puntos y canjealos',
    icon: 'icon_fidelity_brio_orvel.svg',
    click: 'brio_checkbox_tipoPrograma_brioOrvel',
  },
}

/** Returns the value that the back end expects in `ValorFidelidad` for a change to this programme. */
export const programmeKeyForCode = (code: number) => programmes[code]?.key ?? 'other'

export const programmeDescriptionForCode = (code: number) =>
  programmes[code]?.description ?? 'No acumulas descuentos ni  beneficios. (no recomendado)'

export const programmeIconForCode = (code: number) => programmes[code]?.icon ?? 'icon_fidelity_without_benefits.svg'

/**
 * Has no fallback: codes 1 and 2, like unknown codes, give `undefined`.
 */
export const programmeClick = (code: number) => programmes[code]?.click
