import {userDataState} from '@/session/appState'

/** Brio points; the catalogue redeems for its members alone. */
export const brioCode = 5

export const programmeCode = () => userDataState.current.fidelidadAsociada.CodigoTipoFidelidad

/** Without a programme, or in one of the old ones that know neither points nor missions. */
export const isOutsideBrio = () => isWithoutHome(programmeCode())

export const isWithoutHome = (code: number) => [0, 1, 2].includes(code)
