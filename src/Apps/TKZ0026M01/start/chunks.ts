/*
 * Describes how the shop is cut into chunks: for each area a function that imports its loader, the
 * groups of texts it shows and the areas it needs. The imports sit inside functions, so reading
 * the map fetches no area's code, except that of Global, which is imported at the top. The rows
 * hold just what an area adds. The export at the end puts the shared first areas before each row's
 * own needs, and that result is what loading and the tests work with. Needs may run in a circle,
 * and areas in one circle arrive together.
 */
import type { ChunkMap } from '@/framework/app/AsyncContainerLoader';
import appContainerLoader from './appContainerLoader';

/** The services and texts of each area, and the areas that it leans on. chunks.test.ts says what a row lacks. */
const areas: ChunkMap = {
  // The first frame is drawn with these, so they come with the start-up's own code.
  Global: { services: async () => appContainerLoader },
  // These follow at once.
  Base: { services: async () => (await import('./baseLoader')).baseLoader },
  // The home page's products go first, unless a link or a notification asks for it, or a screen.
  AfterHome: { services: async () => (await import('./afterHomeLoader')).afterHomeLoader },
  // All others arrive with the first screen that needs them, or in idle time.
  Kit: {
    // Offers and SDK need just Base, so the kit can wait for them without drawing in the product
    // area. With the shared ones, its needs become Base, AfterHome, Offers and SDK.
    services: async () => (await import('./kitLoader')).kitLoader,
    // These do without it, and come first.
    needs: ['Offers', 'SDK'],
    isForComponents: true,
  },
  Analytics: {
    // Apart from the analytics loader that Base already runs. Areas that need the rest of
    // analytics name this chunk.
    services: async () => (await import('@/services/analytics/loader')).registerAnalyticsServices,
  },
  HostApplication: { services: async () => (await import('@/services/analytics/listeners/hostLoader')).hostLoader },
  Forms: {
    // Brings the captcha and the field lookups along, so an area with a form needs to name just
    // Forms.
    services: async () => (await import('@/services/forms/loader')).formsLoader,
    texts: ['Form'],
    needs: ['Captcha', 'Fields'],
  },
  Fields: {
    services: async () => (await import('@/services/common/lookups/fieldsLoader')).fieldsLoader,
    texts: ['PhonePrefix'],
  },
  Captcha: {
    // Names the Form texts itself, because the need runs from Forms to Captcha and not back:
    // Captcha may arrive without Forms.
    services: async () => (await import('@/services/captcha/loader')).captchaLoader,
    texts: ['Form'],
  },
  // The home page's products wait for these two.
  Offers: {
    // Kept small on purpose of its place in the order: FIRST lets it follow Base without
    // AfterHome. A need for Product here would close a circle, since Product needs Offers, and the
    // kit would then wait for the whole product area.
    services: async () => (await import('./offersLoader')).offersLoader,
    texts: ['Product', 'Recommendations'],
  },
  SDK: { services: async () => (await import('@/services/sdk/loader')).sdkLoader },
  Product: {
    // The centre of a large circle. Search, Cart, Comparison, WishList and Recommendations are
    // needed here and each needs Product in turn, so asking for Comparison alone brings them all,
    // and through Cart also Checkout and Promotions. An area added to these needs reaches every
    // screen that touches a product.
    services: async () => (await import('@/services/product/loader')).productLoader,
    texts: ['Product'],
    needs: ['Offers', 'Analytics', 'Forms', 'Search', 'Cart', 'Comparison', 'WishList', 'Consents', 'Recommendations'],
  },
  Cookies: { services: async () => (await import('@/services/cookies/loader')).cookiesLoader, needs: ['Analytics'] },
  SDKOperations: {
    // Separate from SDK because it needs Catalogue, which leads to Product and Cart. Joined to
    // SDK, it would make the kit wait for them too.
    services: async () => (await import('@/services/sdk/operationsLoader')).sdkOperationsLoader,
    needs: ['SDK', 'Catalogue'],
  },
  SyneriseCommon: {
    // Analytics would also come through Cookies. Naming it keeps this row right if Cookies stops
    // needing it.
    services: async () => (await import('@/services/synerise/loader')).syneriseLoader,
    needs: ['Analytics', 'Cookies', 'SDK'],
  },
  Recommendations: {
    services: async () => (await import('@/services/recommendations/loader')).recommendationsLoader,
    texts: ['Recommendations'],
    needs: ['Product', 'SDK'],
  },
  Comparison: {
    services: async () => (await import('@/services/comparison/loader')).comparisonLoader,
    texts: ['Comparison'],
    needs: ['Product'],
  },
  WishList: {
    // None of the three variants below is among the needs, since a need would load all of them in
    // each start. They need this area instead, and its manager loads one by name.
    services: async () => (await import('@/services/wishList/loader')).wishListLoader,
    texts: ['WishList'],
    needs: ['Product'],
  },
  // One of these three runs in a start: the wish lists' manager loads the one that the control panel names.
  WishListLegacy: {
    services: async () => (await import('@/services/wishList/legacy/loader')).wishListLegacyLoader,
    needs: ['WishList'],
  },
  WishListMicroApp: {
    services: async () => (await import('@/services/wishList/microApp/loader')).wishListMicroAppLoader,
    needs: ['WishList'],
  },
  WishListMicroAppMercure: {
    services: async () => (await import('@/services/wishList/mercure/loader')).wishListMercureLoader,
    needs: ['WishList'],
  },
  Catalogue: {
    // Needs Product, but Product doesn't need it, so a product can be shown without the catalogue.
    // Search differs: it belongs to Product's circle.
    services: async () => (await import('@/services/catalogue/loader')).catalogueLoader,
    texts: ['Catalogue'],
    needs: ['Product', 'Cart'],
  },
  Search: {
    services: async () => (await import('@/services/search/loader')).searchLoader,
    texts: ['Search'],
    needs: ['Product', 'Cart'],
  },
  Consents: {
    // Needs Forms and nothing of the product area, so Login can use it without bringing products
    // along.
    services: async () => (await import('@/services/consents/loader')).consentsLoader,
    texts: ['Consents'],
    needs: ['Forms'],
  },
  DynamicForms: {
    services: async () => (await import('./dynamicFormsLoader')).dynamicFormsLoader,
    texts: ['DynamicForms'],
    needs: ['Consents', 'Forms'],
  },
  Help: {
    services: async () => (await import('@/services/help/loader')).helpLoader,
    texts: ['HelpCenter', 'Guide'],
  },
  Login: {
    // Traced through, it brings Analytics, Consents and Forms, then Captcha and Fields, besides
    // the shared Base and AfterHome. Neither Product nor Cart is among them.
    services: async () => (await import('@/services/login/loader')).loginLoader,
    texts: ['Login'],
    needs: ['Analytics', 'Consents', 'Forms'],
  },
  Loyalty: {
    services: async () => (await import('@/services/loyalty/loader')).loyaltyLoader,
    texts: ['Loyalty'],
    needs: ['Analytics'],
  },
  Account: {
    // Needs the small entry to complaints, not Complaints itself, so opening the account doesn't
    // fetch the whole area.
    services: async () => (await import('@/services/account/loader')).accountLoader,
    texts: ['Account'],
    needs: ['ComplaintsEntry'],
  },
  GiftCards: {
    services: async () => (await import('@/services/giftCards/loader')).giftCardsLoader,
    texts: ['GiftCards'],
    needs: ['Forms'],
  },
  Coupons: {
    services: async () => (await import('@/services/coupons/loader')).couponsLoader,
    texts: ['Coupons'],
  },
  Contact: {
    services: async () => (await import('@/services/contact/loader')).contactLoader,
    texts: ['Contact'],
    needs: ['DynamicForms'],
  },
  Security: {
    services: async () => (await import('@/services/account/security/loader')).securityLoader,
    texts: ['Security'],
    needs: ['Login'],
  },
  MyData: {
    texts: ['AddressBook', 'MyData'],
    needs: ['Account', 'Analytics', 'CustomerCards', 'Forms', 'Security'],
  },
  CustomerCards: {
    // A chunk of its own, although its loader lies with the order payments. MyData needs the cards
    // without the rest, whereas OrderPayment would bring Order, Payment and Address.
    services: async () => (await import('@/services/orderPayment/cards/customerCardsLoader')).customerCardsLoader,
  },
  CustomerOrders: {
    // Uses the entries to returns and complaints. Returns needs this area, so needing Returns here
    // would make a circle of the two.
    services: async () => (await import('@/services/customerOrders/loader')).customerOrdersLoader,
    texts: ['CustomerOrders'],
    needs: ['Analytics', 'Cart', 'ComplaintsEntry', 'Product', 'ReturnsEntry'],
  },
  // Links and orders lead to returns without the rest.
  ReturnsEntry: { services: async () => (await import('@/services/returns/entryLoader')).returnsEntryLoader },
  Returns: {
    // Takes the Address texts without needing the Address area, which would bring Payment, Order,
    // Delivery and Points with it.
    services: async () => (await import('@/services/returns/loader')).returnsLoader,
    texts: ['Returns', 'Address', 'Checkout'],
    needs: ['Account', 'Analytics', 'CustomerOrders', 'DynamicForms', 'Forms', 'ReturnsEntry', 'Sellers'],
  },
  // So do the ways to complaints.
  ComplaintsEntry: { services: async () => (await import('@/services/complaints/entryLoader')).complaintsEntryLoader },
  Complaints: {
    services: async () => (await import('@/services/complaints/loader')).complaintsLoader,
    // The second are those of its customer and transport, which filed ones show too.
    texts: ['Complaints', 'ComplaintFiling'],
    needs: ['Analytics', 'ComplaintsEntry', 'Forms'],
  },
  ComplaintWizard: {
    // Needs Complaints, while Complaints doesn't need the wizard, so filed complaints can be shown
    // without it. The Address and Checkout texts are borrowed without the services of those areas.
    services: async () => (await import('@/services/complaints/wizard/loader')).complaintWizardLoader,
    texts: ['ComplaintWizard', 'Address', 'Checkout'],
    needs: ['Complaints'],
  },
  BillingDocuments: {
    services: async () => (await import('@/services/billingDocuments/loader')).billingDocumentsLoader,
    texts: ['BillingDocuments'],
    needs: ['ComplaintsEntry', 'Forms'],
  },
  Cart: {
    // Cart needs Checkout and Promotions and both need Cart, so the three arrive together, along
    // with Product's circle.
    services: async () => (await import('@/services/cart/loader')).cartLoader,
    texts: ['Cart'],
    needs: ['Product', 'Checkout', 'Promotions'],
  },
  Checkout: {
    services: async () => (await import('@/services/checkout/loader')).checkoutLoader,
    texts: ['Checkout'],
    needs: ['Cart'],
  },
  Promotions: {
    services: async () => (await import('@/services/promotions/loader')).promotionsLoader,
    texts: ['Promotions'],
    needs: ['Cart'],
  },
  ProductPage: {
    // Doesn't name ProductServices or Warranties. Whoever opens a product page and uses these has
    // to ask for them as well.
    services: async () => (await import('@/services/productPage/loader')).productPageLoader,
    texts: ['ProductPage'],
    needs: ['Opinions', 'Product', 'Cart'],
  },
  Instalments: {
    services: async () => (await import('@/services/instalments/loader')).instalmentsLoader,
    texts: ['Instalments'],
    needs: ['Product'],
  },
  Sellers: {
    services: async () => (await import('@/services/sellers/loader')).sellersLoader,
    texts: ['Sellers'],
  },
  Opinions: {
    services: async () => (await import('@/services/opinions/loader')).opinionsLoader,
    texts: ['Opinions'],
    needs: ['Consents', 'Product'],
  },
  ProductServices: {
    services: async () => (await import('@/services/productServices/loader')).productServicesLoader,
    texts: ['ProductServices'],
    needs: ['Cart'],
  },
  Warranties: {
    // The need goes one way: warranties bring the services, but services can arrive without
    // warranties.
    services: async () => (await import('@/services/warranties/loader')).warrantiesLoader,
    texts: ['Warranties'],
    needs: ['Cart', 'ProductServices'],
  },
  Precart: {
    // Through ProductPage it also brings Opinions, and through Warranties also ProductServices.
    services: async () => (await import('@/services/precart/loader')).precartLoader,
    texts: ['Precart'],
    needs: ['Cart', 'Warranties', 'ProductPage', 'Search'],
  },
  Buyback: {
    services: async () => (await import('@/services/buyback/loader')).buybackLoader,
    texts: ['Buyback'],
    needs: ['Forms', 'ProductServices'],
  },
  Delivery: {
    // Delivery and Points need each other, so either name loads both.
    services: async () => (await import('@/services/delivery/loader')).deliveryLoader,
    texts: ['Delivery'],
    needs: ['Cart', 'Points', 'Forms'],
  },
  Points: {
    services: async () => (await import('@/services/points/loader')).pointsLoader,
    texts: ['Points'],
    needs: ['Product', 'Cart', 'Delivery', 'Forms'],
  },
  Payment: {
    // Payment, Address, Order and OrderPayment form one circle: Payment needs the other three and
    // each of them leads back. Asking for any one loads all four, with Delivery, Points and Cart.
    // Splitting one off means removing every way back to it.
    services: async () => (await import('@/services/payment/loader')).paymentLoader,
    texts: ['Payment'],
    needs: ['Cart', 'Address', 'Delivery', 'Order', 'OrderPayment', 'Instalments', 'Forms'],
  },
  Address: {
    services: async () => (await import('@/services/address/loader')).addressLoader,
    texts: ['Address', 'AddressBook'],
    needs: ['Cart', 'Payment', 'Account', 'Consents', 'Delivery', 'Points', 'ProductServices', 'Forms'],
  },
  Order: {
    services: async () => (await import('@/services/order/loader')).orderLoader,
    texts: ['Order'],
    needs: ['Account', 'Address', 'Cart', 'Delivery', 'OrderPayment', 'Payment'],
  },
  OrderPayment: {
    services: async () => (await import('@/services/orderPayment/loader')).orderPaymentLoader,
    texts: ['OrderPayment'],
    needs: ['CustomerCards', 'Forms', 'Instalments', 'Order'],
  },
  Notifications: {
    // With no needs of its own, it still gets Base and AfterHome from the export below.
    services: async () => (await import('@/services/notifications/loader')).notificationsLoader,
    texts: ['Notifications'],
  },
  Rating: {
    services: async () => (await import('@/services/rating/loader')).ratingLoader,
    texts: ['Rating'],
  },
  // Only developers load it.
  Toolbar: {
    services: async () => (await import('./toolbarLoader')).toolbarAppLoader,
    texts: ['Toolbar'],
    needs: ['Forms'],
  },
  Welcome: { texts: ['SplashScreen', 'WelcomeScreen'] },

  // Names under which features ask for a part of an area.
  CartBasic: { needs: ['Cart'] },
  'Product:CustomList': { needs: ['Catalogue'] },
};

/** All others lean on these. */
const FIRST: Record<string, string[]> = {
  Global: [],
  Base: [],
  AfterHome: ['Base'],
  Offers: ['Base'],
  SDK: ['Base'],
};

/**
 * Cookies, for example, ends up with Base, AfterHome and Analytics, while Offers gets just Base.
 * The areas in FIRST must be listed there, even with an empty list: without its row, Base would
 * need itself, and AfterHome too. An empty list counts as given, because ?? falls back only on
 * null or undefined. The needs are written after the spread so that they replace the row's own,
 * and a name listed twice is not removed.
 */
export const chunks: ChunkMap = Object.fromEntries(
  Object.entries(areas).map(([name, area]) => [
    name,
    { ...area, needs: [...(FIRST[name] ?? ['Base', 'AfterHome']), ...(area.needs ?? [])] },
  ]),
);
