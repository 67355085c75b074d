import {rm} from 'node:fs/promises'
import {writeVideo} from './cameraVideo'
import {Customer, passTime, test as base} from './journey'
import {cameraOnPhone} from './phone/onPhones'

export type Camera = {
  /** Returns a user whose camera sees this code, with or without the permission to use it. */
  watch(code: string, permissions: string[]): Promise<Customer>
  /** Holds another code before the camera. */
  show(code: string): Promise<void>
}

/** For journeys that scan codes with the camera. */
export const test = base.extend<{camera: Camera}>({
  camera: process.env.PHONES
    ? cameraOnPhone
    : async ({playwright, backend}, give, info) => {
        const video = info.outputPath('codes.y4m')
        let end = async () => {}
        await give({
          async watch(code, permissions) {
            await writeVideo(video, code)
            const browser = await playwright.chromium.launch({
              args: ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${video}`],
            })
            end = () => browser.close()
            const page = await browser.newPage()
            await passTime(page)
            await page.context().grantPermissions(permissions)
            return new Customer(page, backend)
          },
          show: code => writeVideo(video, code),
        })
        await end()
        await rm(video, {force: true})
      },
})
