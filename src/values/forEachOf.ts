/** Runs a task for each item, with at most `most` of them at a time. */
export async function forEachOf<Item>(items: Item[], most: number, run: (item: Item) => Promise<unknown>) {
  const waiting = items.values()
  const takeOneByOne = async () => {
    for (const item of waiting) await run(item)
  }
  await Promise.all(Array.from({length: most}, takeOneByOne))
}
