/*
 * Lists the charging and plan features; `satisfies` checks them against `Feature`.
 */
import type {Feature} from '../server/feature'
import {charging} from './charging'
import {plan} from './plan'

export default [charging, plan] satisfies Feature[]
