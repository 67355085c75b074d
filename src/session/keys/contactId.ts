import {AmplitudService} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {SecurityStoreService} from './securityStore'

const key = 'kContactId'

/** By which the back end knows the signed-in person. Each sign-in brings it, and the sign-out takes it off the phone. */
export const contactId = {
  async keep(id: string): Promise<void> {
    AmplitudService.setContactId(id)
    await SecurityStoreService.save(key, getDeviceId(), id)
  },

  /** Without reading the storage. */
  known: (): string | undefined => AmplitudService.contactId,

  read: async (): Promise<string | undefined> =>
    contactId.known() ?? (await SecurityStoreService.read(key, getDeviceId())),

  forget: () => SecurityStoreService.delete(key),
}
