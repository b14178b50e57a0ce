/** Whether the code names the catalogue that salespeople use in the stores. */
export const isEcatalogApp = (appCode: string): boolean => appCode === 'TKZ0026K01';
