import type {CarbonProject} from '@/session/userData'
import type {AnyText} from '@/values/records'

/** Kind, name and place are taken from the title, for example "Proyecto Eólico Los Cerros Altos (Chile)". */
export type CarbonProjectView = {
  kind: string
  name: string
  place: string
  image: AnyText
  description: AnyText
  url: string | undefined
}

export function toProjectView({titulo, codigoImagenGrande, descripcionLarga, url}: CarbonProject): CarbonProjectView {
  const words = titulo.split(' ')
  return {
    kind: words.slice(0, 2).join(' '),
    name: words.slice(2, -1).join(' '),
    place: projectPlace(titulo),
    image: codigoImagenGrande,
    description: descripcionLarga,
    url,
  }
}

function projectPlace(title: string) {
  const [from, to] = [title.indexOf('('), title.indexOf(')')]
  return from >= 0 && from < to ? title.slice(from + 1, to) : 'Desconocido'
}
