/** The tabs, with their names. */
export const FINANCING_TABS = { instalment: 'Product.Show.Instalment', leasing: 'Product.Show.Leasing' };
export type FinancingTab = keyof typeof FINANCING_TABS;

/** The leasing partners, with their names and the flags of the offers that they lease. */
export const LEASING_PARTNERS = {
  leaselink: { name: 'Product.leasing.leaseLink', flag: 'has_leasing_link', cy: 'leasingLinkTab' },
  pkol: { name: 'Product.leasing.pkol', flag: 'has_pko_leasing', cy: 'pkolTab' },
};
export type LeasingPartner = keyof typeof LEASING_PARTNERS;
