/*
 * Checks the import rules on invented files, without reading src. Each row gives a file, the path
 * it imports and the expected number of complaints, covering layer order, public entries of
 * features and the choice between relative and absolute paths.
 */
import {expect, test} from 'vitest'
import {complaintsOf} from './check-imports.mjs'

test.each([
  ['design/Button.tsx', '@/session/appState', 1],
  ['design/Button.tsx', '../values/dates', 1],
  ['design/Button.tsx', '@/design/Texts', 1],
  ['features/account/signIn/api.ts', '@/network/http', 0],
  ['features/account/signIn/api.ts', '@/features/wallet', 0],
  ['features/account/signIn/api.ts', '@/features/wallet/cards/api', 1],
  ['features/account/signIn/api.ts', '../../wallet', 1],
  ['features/account/signIn/api.ts', '../accountCall', 0],
  ['shell/routes.ts', '@/features/home/routes', 0],
  ['shell/routes.ts', '@/features/home/HomeScreen', 1],
  ['features/home/HomeScreen.tsx', '@/shell/launch', 1],
])('%s importing %s: %i complaints', (file, path, complaints) => {
  // The static and the dynamic form must be judged alike.
  expect(complaintsOf(`/src/${file}`, `import {x} from '${path}'`, '/src')).toHaveLength(complaints)
  expect(complaintsOf(`/src/${file}`, `const x = () => import('${path}')`, '/src')).toHaveLength(complaints)
})
