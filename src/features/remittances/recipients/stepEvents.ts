import {AmplitudService, remittancesLogScreenView} from '@/platform/analytics'
import {destinationKey} from '../remittanceRecords'
import {fieldKeys, type FormGroup, type RecipientForm} from './RecipientForm'

export type Step = 'destination' | FormGroup

const views: Record<FormGroup, [id: number, place: string, name: string]> = {
  personales: [320, 'primero', 'datos personales'],
  direccion: [321, 'segundo', 'dirección'],
  bancario: [322, 'tercero', 'datos bancarios'],
}

export function logStepView(step: Step): void {
  if (step === 'destination') return
  const [id, place, name] = views[step]
  const screenName = `Remesas simulación agregar destinatarios - ${name}`
  remittancesLogScreenView(id, `/remSimDesAgr_${place}`, screenName, 'remTrx')
}

/** Logs that a step's button was pressed, with valid data or not. */
export function logStepButton(step: Step, form: RecipientForm, isLast: boolean): void {
  const log = (name: string, properties: object) => AmplitudService.logEvent(name, {...properties})
  switch (step) {
    case 'destination':
      return log('seleccionaPaisDestinatarioRemesas', {
        pais_destinatario: form.option.pais_destino,
        tipo_retiro: destinationKey(form.option),
      })
    case 'personales': {
      const tipo_documento = form.labelOf(fieldKeys.documentType)
      return tipo_documento ? log('datosPersonalesDestinatarioRemesas', {tipo_documento}) : undefined
    }
    case 'direccion':
      return log('direccionDestinatarioRemesas', {guarda_destinatario: isLast})
    case 'bancario':
      return log('datosBancariosRemesas', {
        guarda_destinatario: isLast,
        tipo_cuenta: form.labelOf(fieldKeys.accountType),
      })
  }
}
