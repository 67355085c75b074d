import {useState} from 'react'
import {copyOrTell} from '@/design/sharing'
import {accountDataText, type AccountDataRow} from './openAccountData'

/** The rows of the account data, which the user can copy one by one or all together. */
export function useCopiedRows(read: () => AccountDataRow[]) {
  const [rows] = useState(read)
  const [copied, setCopied] = useState<string[]>([])
  const copy = async (labels: string[]) => {
    const text = accountDataText(rows.filter(({label}) => labels.includes(label))) || ' '
    if (await copyOrTell(text)) setCopied(labels)
  }
  const news = copied.length === 1 ? `Copiado: ${copied[0]}` : copied.length ? 'Copiado' : ''
  return {
    /** Text for screen readers. */
    news,
    rows: rows.map(row => {
      const isCopied = copied.includes(row.label)
      return {
        ...row,
        isCopied,
        action: `Copiar ${row.label} ${row.value}`,
        toggle: () => copy(isCopied ? [] : [row.label]),
      }
    }),
    copyAll: () => copy(rows.map(({label}) => label)),
  }
}
