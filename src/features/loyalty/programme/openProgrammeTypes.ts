import {openRoute} from '@/design/navigation'
import {fetchProgrammeChoice} from './programmeApi'

/** Lets the person change to another programme. */
export async function openProgrammeTypes(): Promise<void> {
  const choice = await fetchProgrammeChoice()
  if (choice) openRoute('/brio/programas', {choice})
}
