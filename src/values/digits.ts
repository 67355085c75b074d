/** Where the digits of other keyboards begin: Arabic, Persian, Hindi, Bengali, and those as wide as Chinese. */
const zeros = '٠۰०০０'

/** "٩١١" as "911". */
export const withLatinDigits = (text: string) =>
  text.replace(/[٠-٩۰-۹०-९০-৯０-９]/g, digit => {
    const zero = Array.from(zeros).findLast(first => first <= digit)!
    return String(digit.charCodeAt(0) - zero.charCodeAt(0))
  })
