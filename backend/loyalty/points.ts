import type {User} from '../server/users'

/** Points that come or go without a purchase; the history tells of them. */
export function movePoints(
  user: User,
  movement: Pick<User['pointsMovements'][number], 'id' | 'icon' | 'title' | 'subtitle' | 'detail' | 'points'>,
  now: number,
) {
  user.points += movement.points
  user.pointsMovements.push({...movement, at: now})
}
