/*
 * Lets tests act as a user, finding controls by role and accessible name. Each action waits for
 * its control to appear and fails if none or several match.
 */
import {screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'

/* Actions of a user on a page. */

const user = userEvent.setup()

export const press = async (name: string) => user.click(await screen.findByRole('button', {name}))
export const star = async (grade: number) => user.click(await screen.findByRole('radio', {name: String(grade)}))
export const tick = async (name: string) => user.click(await screen.findByRole('checkbox', {name}))
/**
 * Needs a page with a single text box, as no name is given. Typing adds to what is already there.
 */
export const write = async (comment: string) => user.type(await screen.findByRole('textbox'), comment)
