import {expect, test} from 'vitest'
import {groupConnectorsByCable} from './connectorGroups'

const cable = (number: string) => ({number, hasCable: true})
const socket = (number: string) => ({number, hasCable: false})

test.each([
  ['the cable is number 1', [cable('3'), socket('2'), cable('1')], ['Con cable 13', 'Sin cable 2']],
  ['the socket is number 1', [cable('2'), socket('1')], ['Sin cable 1', 'Con cable 2']],
  ['there are only cables', [cable('2')], ['Con cable 2']],
])('connectors are grouped by whether they have a cable: %s', (_, connectors, expected) => {
  const groups = groupConnectorsByCable(connectors)
  expect(groups.map(({title, connectors: own}) => `${title} ${own.map(({number}) => number).join('')}`)).toEqual(
    expected,
  )
})
