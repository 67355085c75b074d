import {makeChange} from '@/network/change'
import {paths} from '@/network/endpoints'
import {askPath} from '@/network/operation'
import {inRecord} from '@/session/userRecord'
import {record, whole} from '@/values/records'

const readState = record({compensaHuellaCarbono: whole})

/** Joins (1) or leaves (0) the programme. */
export const setCarbonCompensation = (state: 0 | 1) =>
  makeChange(
    () => askPath(paths.carbonState, {compensaHuellaCarbono: state}, readState),
    inRecord(({usuario}) => usuario.compensaHuellaCarbono === state && usuario),
  )
