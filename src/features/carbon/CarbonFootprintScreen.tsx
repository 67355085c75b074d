import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {userDataState} from '@/session/appState'
import {CarbonActiveProfilePage} from './CarbonActiveProfilePage'
import {CarbonLandingPage} from './CarbonLandingPage'

type CarbonFootprintScreenProps = {route: {params?: {isActive: boolean}}}

/** The annual summary for participants, and the programme's landing page for others. */
export const CarbonFootprintScreen = observer(function CarbonFootprintScreen({route}: CarbonFootprintScreenProps) {
  const {usuario} = userDataState.current
  const [usuarioBefore] = useState(usuario)
  // After joining or leaving, the user's record may still show the old state.
  const told = usuario === usuarioBefore ? route.params?.isActive : undefined
  return (told ?? !!usuario.compensaHuellaCarbono) ? <CarbonActiveProfilePage /> : <CarbonLandingPage />
})
