import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {rendered} from '@/values/records'
import {showInfoSheet} from '../InfoSheet'
import type {FormFieldSpec} from '../remittanceRecords'

export function FieldHelpIcon({spec, color}: {spec: FormFieldSpec; color: string}) {
  return (
    <Tap onPress={() => showFieldHelp(spec)} label={`Ayuda: ${rendered(spec.label)}`} reach={8}>
      <Picture name="alert-circle.svg" width={24} height={24} color={color} />
    </Tap>
  )
}

function showFieldHelp({tooltip, tooltip_usa: detailed}: FormFieldSpec) {
  if (detailed) {
    const {titulo: title, subtitulo: text, bullets, pie: footer, url_imagen: image} = detailed
    showInfoSheet({title, text, bullets, footer, image})
  } else if (tooltip) {
    const {titulo: title, bajada: text, url_imagen: image} = tooltip
    showInfoSheet({title, text, image, picture: 'alert-circle.svg'})
  }
}
