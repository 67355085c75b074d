import type {Page, TestInfo} from '@playwright/test'
import type {Backend} from '../backend'
import type {Customer} from '../journey'
import {Device, type Platform} from './Device'
import {PhonePage} from './PhonePage'

type Given = {
  ownBackend: Backend
  permissions?: string[]
  geolocation?: {latitude: number; longitude: number}
}

/** Replaces the `page` fixture by a phone of the project's platform. */
export const onPhones = {
  async page({ownBackend, permissions, geolocation}: Given, lend: (page: Page) => Promise<void>, {project}: TestInfo) {
    const device = new Device(project.name as Platform, ownBackend.url, await ownBackend.local('settings'))
    for (const permission of permissions ?? []) device.permissions.add(permission)
    device.place = geolocation
    const page = new PhonePage(device)
    await lend(page as unknown as Page)
    page.close()
  },
}

/** Shows codes to the phone's camera. */
export async function watchOnPhone(
  {customer}: {customer: Customer},
  lend: (watch: (scenes: [code: string, seconds: number][]) => Promise<Customer>) => Promise<void>,
) {
  await lend(async scenes => {
    ;(customer.page as unknown as PhonePage).device.watch(scenes)
    return customer
  })
}
