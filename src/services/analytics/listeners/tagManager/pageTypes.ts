/**
 * Finds the kind of page under which reports file a view, from its route and path. `pageTypeOf`
 * first tries the two cases that hang on the path, then looks the route up in the table. The
 * landing pages stand in a list of their own because both the table and one of those cases use
 * them.
 */
const LANDING_PAGES = [
  'Content:LandingPage',
  'Content:TrackingOrders',
  'Manuals:ManualsProducer',
  'Manuals:ManualsProducerShow',
  'Manuals:ManualsProducerList',
];

/** The routes of each kind of page. Reports are shared with the web shop, whose routes stand here too. */
const PAGE_TYPES: Record<string, string[]> = {
  SG: ['Home:HomePage'],
  poradniki: ['Home:GuideListPage', 'Home:GuideCategoryListPage'],
  'Search Results': ['Search:Results'],
  KartaProduktu: ['Product:Show', 'Hybrid:Product', 'Product:PreviewShow'],
  Kategoria: ['Product:Category'],
  KategoriaListing: ['Product:List', 'Product:CustomList', 'MarketPlace:ProductList'],
  StronaAkcesoria: ['Precart:Accessories'],
  Koszyk: [
    'Checkout:Cart',
    'Checkout:Account',
    'Checkout:Summary',
    'Checkout:Address',
    'Checkout:DeliveryCalendar',
    'Checkout:ShareCart',
    'Checkout:SharingCartHash',
    'Checkout:Transport',
    'Checkout:Payment',
  ],
  MojeKonto: ['Customer:Login', 'Customer:Orders', 'Customer:Order', 'Customer:YourAccount', 'Customer:Reviews'],
  'Formularz ratalny': ['Order:OrderInstalmentsForm'],
  'produkty-porównanie': ['Product:Comparison', 'Customer:CompareShow', 'Product:ComparisonLink'],
  Schowek: ['Customer:WishList'],
  siteview: ['Content:GiftCard'],
  'Wyniki wyszukiwania': ['Search:Tag'],
  error: ['Error:NotFound'],
  LP: [...LANDING_PAGES, 'Content:Buyback', 'Content:BuybackApple'],
  'MPS | Formularz ratalny': [
    'Installment:InstallmentsCalculation',
    'Installment:InstallmentsAgreement',
    'Installment:InstallmentConsents',
    'Installment:InstallmentsDecision',
    'Installment:IdentityConfirmation',
    'Installment:SigningAgreement',
    'Installment:ExpiredAgreement',
    'Installment:Confirmation',
  ],
};

/**
 * The order matters: the table alone would call these pages LP. 'Manuals:ManualsProducer' is
 * 'poradniki' when its path contains '/poradnik' and LP otherwise, while a 'Content:LandingPage'
 * under '/s,' is 'siteview' even if '/poradnik' follows. A route that the table lacks is
 * 'unknown'.
 */
export function pageTypeOf({ name, path }: { name: string; path: string }): string {
  if (name === 'Content:LandingPage' && path.startsWith('/s,')) return 'siteview';
  if (LANDING_PAGES.includes(name) && path.includes('/poradnik')) return 'poradniki';
  return Object.keys(PAGE_TYPES).find((type) => PAGE_TYPES[type].includes(name)) ?? 'unknown';
}
