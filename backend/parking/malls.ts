import {link} from '../server/links'

const malls = ['Mall Plaza', 'Mall del Centro', 'Mall Marina', 'Mall Curicó']
/** Groups of malls that share one permission, by the key that the app sends. */
export const groups: Record<string, string[]> = {
  mallplaza: ['Mall Plaza'],
  pasco: ['Mall del Centro', 'Mall Marina'],
  curico: ['Mall Curicó'],
}
/** The newest partner, whose terms users accept separately. */
export const newest = {mall: 'Mall Curicó', group: 'curico'}
export const earlierMalls = malls.filter(mall => mall !== newest.mall)
export const mallCodes: Record<string, string> = {
  'Mall Plaza': 'mallPlaza',
  'Mall del Centro': 'MallCentro',
  'Mall Marina': 'MallMarina',
  'Mall Curicó': 'MallCurico',
}
const logos: Record<string, string> = {
  'Mall Plaza': 'shopping_bag',
  'Mall del Centro': 'building_2',
  'Mall Marina': 'sailboat',
  'Mall Curicó': 'grape',
}
export const logoOf = (mall: string) => link(`/resources/empresas/${logos[mall] ?? 'square_parking'}.svg`)
