/*
 * Supplies the headings and texts that the receipt and the data page share, with a dash where a
 * text is missing.
 */
import {StyleSheet} from 'react-native'
import {Heading} from '@/design/Heading'
import {capitalise} from '@/values/words'
import type {ShipmentOrder} from '../orderRecord'

export const DetailHeading = ({text}: {text: string}) => (
  <Heading size={16} style={styles.heading}>
    {text}
  </Heading>
)

/** Returns a dash for what the back end leaves out. */
export const orDash = (text: string | undefined, format = (known: string) => known) => (text ? format(text) : '—')

/** "Pequeña". */
export const bagName = ({sizeLabel}: ShipmentOrder['shipping']) => orDash(sizeLabel, capitalise)

/**
 * The check of `idNimbo` comes first; the other destinations show their `idNimboType`, or a dash
 * when it is missing.
 */
export const destinationKind = ({idNimbo, idNimboType}: ShipmentOrder['destination']) =>
  idNimbo === '' ? 'Dirección particular' : orDash(idNimboType)

const styles = StyleSheet.create({heading: {marginTop: 16, marginBottom: 8}})
