/*
 * Gives the name and logo for the codes that appear in the history.
 */
import {Picture} from '@/design/Picture'

/**
 * The sources of points have a logo but no name.
 */
type Company = {name?: string; logo: string}

/** Keys are the codes of companies and of sources of points. */
const companies: Record<string, Company | undefined> = {
  ORVELCOMBUSTIBLE: {name: 'Orvel', logo: 'lib/assets/company_orvel.png'},
  TINDRA: {name: 'Tindra', logo: 'company_tindra.svg'},
  LUMBA: {name: 'Lumba', logo: 'lib/assets/company_lumba.png'},
  AMBREL: {name: 'Orvel Ambrel', logo: 'lib/assets/company_ambrel.png'},
  NIMBOORVEL: {name: 'Nimbo Express', logo: 'icon_history_nimbo.svg'},
  FALBO: {name: 'Falbo Burger', logo: 'company_falbo.svg'},
  Promocion: {logo: 'lib/assets/voucher_bonus_points.png'},
  Cupon: {logo: 'lib/assets/voucher_extra_points.png'},
  Mision: {logo: 'lib/assets/voucher_mission_points.png'},
  Catalogo: {logo: 'lib/assets/voucher_catalog_points.png'},
  Vencimiento: {logo: 'lib/assets/voucher_caducated_points.png'},
}

/**
 * Returns an empty string both for an unknown code and for a source without a name.
 */
export const companyName = (code: string) => companies[code]?.name ?? ''

/**
 * Callers must pass `code` even when it is undefined, so that it can't be forgotten. A code that
 * isn't in the table gets the Orvel logo.
 */
export function CompanyLogo({code = '', size = 52}: {code: string | undefined; size?: number}) {
  return <Picture name={companies[code]?.logo ?? 'lib/assets/company_orvel.png'} width={size} height={size} />
}
