import type {FormGroup} from './RecipientForm'

export const groupTitles: Record<FormGroup, string> = {
  personales: 'Datos destinatario',
  direccion: 'Dirección',
  bancario: 'Datos bancarios',
}
