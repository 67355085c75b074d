import {rm} from 'node:fs/promises'
import {writeVideo, type Scene} from './cameraVideo'
import {Customer, test as base} from './journey'
import {watchOnPhone} from './phone/onPhones'

/** Returns a user whose camera sees these codes, with or without the permission to use it. */
type Watch = (scenes: Scene[], permissions: string[]) => Promise<Customer>

/** For journeys that scan codes with the camera. */
export const test = base.extend<{watch: Watch}>({
  watch: process.env.PHONES
    ? watchOnPhone
    : async ({playwright, backend}, give, info) => {
        const video = info.outputPath('codes.y4m')
        let end = async () => {}
        await give(async (scenes, permissions) => {
          await writeVideo(video, scenes)
          const browser = await playwright.chromium.launch({
            args: ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${video}`],
          })
          end = () => browser.close()
          const page = await browser.newPage()
          await page.context().grantPermissions(permissions)
          return new Customer(page, backend)
        })
        await end()
        await rm(video, {force: true})
      },
})
