import {test} from './journey'
import {openWallet} from './wallet'

test.use({
  deviceScaleFactor: 2,
  permissions: ['geolocation'],
  geolocation: {latitude: -33.4292, longitude: -70.6201},
})

/** `PICTURE=docs/app.jpg npx playwright test picture` creates the README's picture again. */
test('four pages of the app, side by side', async ({customer}) => {
  const path = process.env.PICTURE
  test.skip(!path, 'Only creates a picture')
  const {page} = customer
  const shots: string[] = []
  const take = async () => {
    // Pictures and map tiles load a moment later.
    await page.waitForTimeout(2500)
    shots.push((await page.screenshot()).toString('base64'))
  }

  await customer.signIn()
  await openWallet(customer)
  await take()

  await customer.tap('Mapa')
  await take()
  await customer.tap('Volver')

  await customer.tap('Compra aquí')
  await customer.tap('Saltar')
  await customer.see('Para retirar en')
  await take()
  await customer.tap('Volver')

  await customer.scan('16000102')
  await customer.see(/litros - Gas 95/)
  await take()

  const images = shots.map(shot => `<img src="data:image/png;base64,${shot}">`).join('')
  await page.setViewportSize({width: 1160, height: 504})
  await page.setContent(`<style>
    body {margin: 0; padding: 20px; display: flex; gap: 20px; background: #eef1f8}
    img {width: 265px; height: 471px; border-radius: 16px}
  </style>${images}`)
  await page.screenshot({path, type: 'jpeg', quality: 80, scale: 'css'})
})
