import {AmplitudService} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {SecurityStoreService} from './securityStore'

const key = 'kContactId'

/** The back end's id of the user for analytics. The sign-in returns it, and the sign-out deletes it. */
export const contactId = {
  async keep(id: string): Promise<void> {
    AmplitudService.setContactId(id)
    await SecurityStoreService.save(key, getDeviceId(), id)
  },

  /** Returns the id without reading the storage. */
  known: (): string | undefined => AmplitudService.contactId,

  read: async (): Promise<string | undefined> =>
    contactId.known() ?? (await SecurityStoreService.read(key, getDeviceId())),

  forget: () => SecurityStoreService.delete(key),
}
