/*
 * Loads the first level of the help centre and lists it. The frame lies outside `Loaded`, so it
 * doesn't depend on the outcome of the request.
 */
import {observer} from 'mobx-react-lite'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import {HelpCenterFrame} from './HelpCenterFrame'
import {fetchHelpCenter} from './HelpCenterLevel'
import {HelpCenterList} from './HelpCenterList'

const failed = '😕 Lo sentimos ha ocurrido un error obteniendo la sección de ayuda, por favor revisa tu conexión'

/** The first page of the help centre. Loads the sections each time. */
export const HelpCenterHomePage = observer(function HelpCenterHomePage() {
  // Until a value is there the trail is empty, and the frame then leaves out the breadcrumb.
  const start = useLoadable(fetchHelpCenter)
  return (
    <HelpCenterFrame trail={start.value?.trail ?? []}>
      <Loaded of={start} text={failed}>
        {level => <HelpCenterList level={level} />}
      </Loaded>
    </HelpCenterFrame>
  )
})
