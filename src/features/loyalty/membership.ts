import {userDataState} from '@/session/appState'

/** Only members of this programme can redeem products of the catalogue. */
export const brioCode = 5

export const programmeCode = () => userDataState.current.fidelidadAsociada.CodigoTipoFidelidad

/** Returns `true` for users without a programme, and for those in an old one that has neither points nor missions. */
export const isOutsideBrio = () => isWithoutHome(programmeCode())

export const isWithoutHome = (code: number | undefined) => code !== undefined && [0, 1, 2].includes(code)

/** Returns `true` for members, and while the programme is unknown, so that the app does not ask a member to join. */
export const mayBeInBrio = () => [brioCode, undefined].includes(programmeCode())
