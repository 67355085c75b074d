import type {Page, TestInfo} from '@playwright/test'
import type {Backend} from '../backend'
import type {Camera} from '../camera'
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

/** Replaces the `camera` fixture by the phone's camera. */
export async function cameraOnPhone({customer}: {customer: Customer}, lend: (camera: Camera) => Promise<void>) {
  const {device} = customer.page as unknown as PhonePage
  const show = async (code: string) => device.showToCamera(code)
  await lend({show, watch: code => show(code).then(() => customer)})
}
