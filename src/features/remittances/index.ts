export const openRemittancesModule = async (tab?: number) =>
  (await import('./openRemittances')).openRemittancesModule(tab)
