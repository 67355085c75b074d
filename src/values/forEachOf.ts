/** Runs a task for each item, with at most `max` of them at a time. */
export async function forEachOf<Item>(items: Item[], max: number, run: (item: Item) => Promise<unknown>) {
  const waiting = items.values()
  const takeOneByOne = async () => {
    for (const item of waiting) await run(item)
  }
  await Promise.all(Array.from({length: max}, takeOneByOne))
}
