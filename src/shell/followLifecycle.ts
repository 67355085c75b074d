import {AppState} from 'react-native'
import {log} from '@/platform/log'
import {afterLifecycleChange, type LifecycleState} from '@/platform/lifecycle'

const states: Partial<Record<string, LifecycleState>> = {
  active: 'resumed',
  inactive: 'inactive',
  background: 'paused',
}

/** Notifies features when the app moves to the background and back. */
export function followLifecycle(): void {
  AppState.addEventListener('change', name => {
    log.debug(`handleAppLifecycleState ### App is ${name}`)
    const state = states[name]
    if (state) void afterLifecycleChange.run(state)
  })
}
