/*
 * Gives a `Screen` a navy title unless the page passes its own `titleColor`.
 */
import type {ComponentProps} from 'react'
import {kitNavy} from '@/design/palette'
import {Screen} from '@/design/Screen'

export const ZezScreen = (page: ComponentProps<typeof Screen>) => <Screen titleColor={kitNavy} {...page} />
