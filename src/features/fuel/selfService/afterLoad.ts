import {hook} from '@/values/hook'

/** Runs when a notification says that a self-service load has ended. */
export const afterLoad = hook()
