/** The views that the product page opens above itself; each is also the name of its component. */
export const ProductMenuView = {
  SIMILAR_PRODUCTS: 'ProductMenuSimilarProducts',
  DESCRIPTION: 'ProductMenuDescription',
  TECHNICAL_DATA: 'ProductMenuTechnicalData',
  COMPARE: 'ProductMenuCompare',
  REVIEWS: 'ProductMenuReviews',
  ACCESSORIES: 'ProductMenuAccessories',
  DYNAMIC_ACCESSORIES: 'ProductMenuAccessoriesDynamicZone',
  WARRANTIES: 'ProductMenuWarranties',
  INSTALMENT_LEASING: 'ProductMenuInstalmentLeasing',
  SETS: 'ProductMenuSets',
  SERVICES: 'ProductMenuServices',
  INSTRUCTIONS: 'ProductMenuInstructions',
  /** Has no view: it names the section of the gift card's configurator. */
  VARIANTS: 'ProductMenuVariants',
  REPURCHASE: 'ProductMenuRepurchase',
  RELATIONS: 'ProductMenuRelations',
  CHARGER_INFO: 'ProductMenuChargerInfo',
} as const;
export type ProductMenuView = (typeof ProductMenuView)[keyof typeof ProductMenuView];
