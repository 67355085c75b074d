import {openRoute} from '@/design/navigation'
import {fetchProgrammeChoice} from './programmeApi'

/** Opens the page on which the user can change to another programme. */
export async function openProgrammeTypes(): Promise<void> {
  const choice = await fetchProgrammeChoice()
  if (choice) openRoute('/brio/programas', {choice})
}
