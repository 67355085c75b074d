/*
 * Draws a parcel as a tile whose trailing element comes from the caller; a size of 0 reads as one
 * package, like 1.
 */
import type {ReactNode} from 'react'
import {Tile} from '@/design/Tile'
import type {ScannedOrder} from './admissionApi'

export const CartOrderTile = ({order, end}: {order: ScannedOrder; end: ReactNode}) => (
  <Tile
    picture="nimbo_bag_box_icon.svg"
    title={`OS ${order.orderId}`}
    text={order.shipmentSize <= 1 ? '1 paquete' : `${order.shipmentSize} paquetes`}
    end={end}
  />
)
