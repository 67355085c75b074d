import {userDataState} from '@/session/appState'

/** Brio points; the catalogue redeems for its members alone. */
export const brioCode = 5

export const programmeCode = () => userDataState.current.fidelidadAsociada.CodigoTipoFidelidad

/** Without a programme, or in one of the old ones that know neither points nor missions. */
export const isOutsideBrio = () => isWithoutHome(programmeCode())

export const isWithoutHome = (code: number | undefined) => code !== undefined && [0, 1, 2].includes(code)

/** True for a member, and while the programme is not known: then the user is not asked to join it. */
export const mayBeInBrio = () => [brioCode, undefined].includes(programmeCode())
