import {hook} from '@/values/hook'

/** Runs when a notification says that a self-service refuelling has ended. */
export const afterRefuelling = hook()
