import type {User} from '../server/users'

/** Adds or takes points without a purchase, and records the movement for the history. */
export function movePoints(
  user: User,
  movement: Pick<User['pointsMovements'][number], 'id' | 'icon' | 'title' | 'subtitle' | 'detail' | 'points'>,
  now: number,
) {
  user.points += movement.points
  user.pointsMovements.push({...movement, at: now})
}
