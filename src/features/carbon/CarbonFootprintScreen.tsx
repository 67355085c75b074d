import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {userDataState} from '@/session/appState'
import {CarbonActiveProfilePage} from './CarbonActiveProfilePage'
import {CarbonLandingPage} from './CarbonLandingPage'

type CarbonFootprintScreenProps = {route: {params?: {isActive: boolean}}}

/** Who takes part sees what that has brought; everybody else what the programme is about. */
export const CarbonFootprintScreen = observer(function CarbonFootprintScreen({route}: CarbonFootprintScreenProps) {
  const {usuario} = userDataState.current
  const [usuarioBefore] = useState(usuario)
  // Who has just joined or left is known to have done so before their record says it.
  const told = usuario === usuarioBefore ? route.params?.isActive : undefined
  return (told ?? !!usuario.compensaHuellaCarbono) ? <CarbonActiveProfilePage /> : <CarbonLandingPage />
})
