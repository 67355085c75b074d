/*
 * Checks how a project's title is split into kind, name and place, including titles that lack a
 * name or a usable place.
 */
import {expect, test} from 'vitest'
import {displayText} from '@/values/records'
import {toProjectView} from './projectView'

// The first two words are the kind, and the name is what lies between them and the last word. In
// the last row ")" comes before "(", so no place is found and "Desconocido" is used.
test.each([
  ['Proyecto Eólico Los Cerros Altos (Chile)', 'Proyecto Eólico', 'Los Cerros Altos', 'Chile'],
  ['Bosque Nativo', 'Bosque Nativo', '', 'Desconocido'],
  ['Energía Solar (Perú)', 'Energía Solar', '', 'Perú'],
  ['Proyecto Eólico Chile) (Sur', 'Proyecto Eólico', 'Chile)', 'Desconocido'],
])('%s', (titulo, kind, name, place) => {
  const none = displayText('')
  const project = {titulo, codigoImagen: none, codigoImagenGrande: none, descripcionLarga: none, url: ''}
  expect(toProjectView(project)).toMatchObject({kind, name, place})
})
