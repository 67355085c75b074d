import {userDataState} from '@/session/appState'

/** Brio points; the catalogue redeems for its members alone. */
export const brioCode = 5

export const programmeCode = () => userDataState.current.fidelidadAsociada.CodigoTipoFidelidad

/** Without a programme, or in one of the old ones that know neither points nor missions. */
export const isOutsideBrio = () => isWithoutHome(programmeCode())

export const isWithoutHome = (code: number | undefined) => code !== undefined && [0, 1, 2].includes(code)

/** Also while the programme is not known: nobody is asked to join one in which they may be. */
export const mayBeInBrio = () => [brioCode, undefined].includes(programmeCode())
