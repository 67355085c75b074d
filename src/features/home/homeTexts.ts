import {withThousandsDots} from '@/values/thousands'

export const pointsText = (points: number) => `${withThousandsDots(points)} puntos Brio`

export const couponsText = (count: number) => `${count} ${count === 1 ? 'cupón disponible' : 'cupones disponibles'}`
