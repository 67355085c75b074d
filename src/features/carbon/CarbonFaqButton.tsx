/*
 * Opens the programme's frequent questions from a page header, and reports in analytics which
 * page, given as `origin`, the user came from.
 */
import {openRoute} from '@/design/navigation'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {AmplitudService} from '@/platform/analytics'

export function CarbonFaqButton({origin}: {origin: string}) {
  const open = () => {
    openRoute('/huella-de-carbono/preguntas')
    AmplitudService.logEvent('preguntasFrecuentesCompHuella', {origen: origin})
  }
  return (
    <Tap onPress={open} label="Preguntas frecuentes">
      <Picture name="icon_tooltip_header_footprint.svg" size={24} />
    </Tap>
  )
}
