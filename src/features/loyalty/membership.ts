import {userDataState} from '@/session/appState'

/** Only members of this programme can redeem products of the catalogue. */
export const brioCode = 5

export const programmeCode = () => userDataState.current.fidelidadAsociada.CodigoTipoFidelidad

/** True without a programme, and in an old one that has neither points nor missions. */
export const isOutsideBrio = () => isWithoutHome(programmeCode())

export const isWithoutHome = (code: number | undefined) => code !== undefined && [0, 1, 2].includes(code)

/** True for a member, and while the programme is not known: then the user is not asked to join it. */
export const mayBeInBrio = () => [brioCode, undefined].includes(programmeCode())
