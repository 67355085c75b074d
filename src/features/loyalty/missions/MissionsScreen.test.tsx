/*
 * Renders the missions page and the activity card together, and checks that both tell a user who
 * has nothing from one whose data could not be read.
 */
import {cleanup, screen} from '@testing-library/react'
import {afterEach, expect, test} from 'vitest'
import {showPage} from '@test/showPage'
import {userDataState} from '@/session/appState'
import {readUserData} from '@/session/userData'
import {ActivitySection} from '../activity/ActivitySection'
import {MissionsScreen} from './MissionsScreen'

afterEach(() => {
  cleanup()
  userDataState.forget()
})

// An entry without any fields stands for unreadable data. It has to give a dash, since a zero
// would claim that there are no missions.
test.each([
  ['without missions and coupons', undefined, 'Aún no existen misiones', '0'],
  ['whose missions and coupons could not be read', [{}], 'No pudimos cargar tus misiones', '—'],
])('the page and the card show a user %s', async (_, entries, title, count) => {
  const record = {usuario: {rut: '156428175', estadoBilletera: 0}, saldoPuntosOrvel: 900}
  userDataState.setCurrentUserData(readUserData({...record, misiones: entries, cupones: entries}))
  showPage(
    <>
      <MissionsScreen />
      <ActivitySection title="Actividad" open={() => {}} />
    </>,
  )
  await screen.findByText(title)
  // One match is for missions and one for coupons. The 900 points match neither text.
  expect(screen.getAllByText(count)).toHaveLength(2)
})
