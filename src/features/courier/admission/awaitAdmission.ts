import {poll} from '@/network/poll'
import {fetchAdmissionStatus, type AdmissionStatus} from './admissionApi'

type End = 'done' | 'failed' | 'gaveUp'

/** How many polls may bring no result before the app gives up, by status. */
const maxPolls = {pending: 30, silent: 2}

/** Polls the state of an admission until it has ended, or the app gives up. */
export function awaitAdmission(transactionId: string, fetchStatus = fetchAdmissionStatus): Promise<End> {
  const left = {...maxPolls}
  return new Promise(end => {
    const ask = async () => {
      const status: AdmissionStatus = await fetchStatus(transactionId).catch(() => 'failed')
      if (status === 'done') end('done')
      else if (status !== 'pending' && status !== 'silent') end('failed')
      else if (left[status]-- > 0) return 'again' as const
      else end('gaveUp')
      return 'done' as const
    }
    poll(ask, {every: 2000, firstAfter: 2000})
  })
}
