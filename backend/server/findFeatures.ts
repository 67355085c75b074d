import {existsSync, readdirSync} from 'node:fs'
import type {Feature} from './feature'

const folder = new URL('../', import.meta.url)

/** Returns all folders next to this one that contain an index.ts. */
export async function findFeatures(): Promise<Feature[]> {
  const files = readdirSync(folder).map(name => new URL(`${name}/index.ts`, folder))
  const modules = await Promise.all(
    files.filter(file => existsSync(file)).map(file => import(file.href) as Promise<{default: Feature | Feature[]}>),
  )
  return modules.flatMap(({default: exported}) => exported)
}
