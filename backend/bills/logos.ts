/*
 * Serves the pictures of the bills catalogue as SVG, drawn on request from a company's name or an
 * icon's name, so no image files are needed.
 */
import {placed} from '@/design/pictures/drawing'
import {drawIcon} from '../pictures/drawResource'
import {Reply} from '../server/answers'
import type {Call} from '../server/feature'
import {findCompany} from './companies'
import {numberFor} from './debts'

const grounds = ['#0062f7', '#0c8a6a', '#e4572e', '#6a4cff', '#b7791f', '#24328c', '#0e7490', '#be185d']

const svg = (shapes: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 48 48">${shapes}</svg>`

/** Draws a company's logo: its initials on a colour of its own. Other codes stand for a category's icon. */
export function sendLogo({params: {code = ''}}: Call) {
  // "CL-S-00001.svg" becomes "CL-S-00001", the id of a company.
  const key = code.replace(/\.\w+$/, '')
  const company = findCompany(key)
  return new Reply('image/svg+xml; charset=utf-8', company ? drawSign(company.name) : drawTile(key))
}

function drawSign(name: string) {
  // Skips small words: "Aguas del Litoral" gives AL.
  const words = name.split(' ').filter(word => /^[\p{Lu}\d]/u.test(word))
  const initials = words
    .slice(0, 2)
    .map(word => word[0])
    .join('')
  // The name's hash picks both the colour and the corner of the circle, so a logo looks the same
  // each time. Adding or reordering colours changes existing logos.
  const number = numberFor(name)
  const ground = grounds[number % grounds.length]!
  const [x, y] = [
    [6, 6],
    [42, 6],
    [42, 42],
    [6, 42],
  ][number % 4] as [number, number]
  return svg(
    `<clipPath id="a"><rect width="48" height="48" rx="12"/></clipPath><g clip-path="url(#a)">` +
      `<rect width="48" height="48" fill="${ground}"/><circle cx="${x}" cy="${y}" r="26" fill="#ffffff2b"/></g>` +
      `<text x="24" y="31" text-anchor="middle" font-family="system-ui,sans-serif" font-weight="700" font-size="19" fill="#fff">${initials}</text>`,
  )
}

/**
 * A code without an icon gives an empty tile instead of an error.
 */
const drawTile = (icon: string) =>
  svg(`<rect width="48" height="48" rx="12" fill="#f5f7ff"/>${placed(12, 12, 1, drawIcon(icon) ?? '')}`)
