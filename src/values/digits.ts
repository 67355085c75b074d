/** The zeros of other scripts: Arabic, Persian, Devanagari, Bengali and full-width. */
const zeros = '٠۰०০０'

/** Returns "911" for "٩١١". */
export const withLatinDigits = (text: string) =>
  text.replace(/[٠-٩۰-۹०-९০-৯０-９]/g, digit => {
    const zero = Array.from(zeros).findLast(first => first <= digit)!
    return String(digit.charCodeAt(0) - zero.charCodeAt(0))
  })
