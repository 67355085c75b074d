/** Runs for each of a list, so many at a time. */
export async function forEachOf<Item>(items: Item[], most: number, run: (item: Item) => Promise<unknown>) {
  const waiting = items.values()
  const takeOneByOne = async () => {
    for (const item of waiting) await run(item)
  }
  await Promise.all(Array.from({length: most}, takeOneByOne))
}
