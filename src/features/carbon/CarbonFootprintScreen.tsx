import {useState} from 'react'
import {userDataState} from '../../session/appState'
import {CarbonActiveProfilePage} from './CarbonActiveProfilePage'
import {CarbonLandingPage} from './CarbonLandingPage'

/** Who takes part sees what that has brought; everybody else what the programme is about. */
export function CarbonFootprintScreen({route}: {route: {params?: {isActive: boolean}}}) {
  const [isActive] = useState(() => route.params?.isActive ?? userDataState.current.usuario.compensaHuellaCarbono !== 0)
  return isActive ? <CarbonActiveProfilePage /> : <CarbonLandingPage />
}
