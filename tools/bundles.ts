import type { Plugin } from 'vite';

const services = (...areas: string[]) => areas.map((area) => `src/services/${area}/loader.ts`);
const texts = (...names: string[]) => names.map((name) => `src/texts/${name}.json`);
const elements = (...names: string[]) => names.map((name) => `@ionic/core/components/ion-${name}.js`);
/** What a module imports only when it runs. */
const LATER = ' later';
/** How pages move, by what its module exports: the file has another name in each version of the toolkit. */
const PAGE_TRANSITION = 'mdTransitionAnimation';
const app = (...paths: string[]) => paths.map((path) => `src/Apps/TKZ0026M01/${path}`);

const HOST_PAGE = '/index.html';
const START = '/start/startApplication.ts';

const webOf = (plugin: string) => `${plugin}/dist/esm/web.js`;

/**
 * What nearly every visit loads, in the order of a customer's road. Left alone, the bundler makes a file of every
 * module that two screens share: some 250 before the first tap, each costing a phone more than its few lines do.
 * A bundle holds the modules named here and all that they import, less what an earlier one has. So a bundle
 * never waits for a later one. Whatever isn't reached from here is split as usual.
 */
const BUNDLES: Record<string, string[]> = {
  toolkit: ['vite/preload-helper.js', ...elements('app', 'content', 'nav')],
  vue: ['@ionic/vue/dist/index.js', 'vue/dist/vue.runtime.esm-bundler.js'],
  services: [
    'src/Apps/TKZ0026M01/start/appContainerLoader.ts',
    // A browser's stand-ins for what the start asks the phone.
    ...['@capacitor/app', '@aparajita/capacitor-secure-storage'].map(webOf),
  ],
  start: [HOST_PAGE],
  base: app('start/baseLoader.ts', 'Component/Home/HomeSections.vue', 'Component/Layout/RootOverlays.vue'),
  // The home page's products wait for these, and for nothing that stands below.
  offers: [
    'start/offersLoader.ts',
    ...services('sdk'),
    ...texts('Product', 'Recommendations'),
    ...app('Component/Recommendations/Home/HomeRecommendations.vue'),
  ],
  afterHome: app('start/afterHomeLoader.ts', 'start/views.ts', 'Component/Layout/AreaOverlays.vue'),
  // The toolkit's root fetches these by itself, as soon as nothing else goes on.
  idle: elements('app').map((path) => path + LATER),
  kit: [
    ...elements('header', 'buttons', 'refresher', 'refresher-content', 'ripple-effect', 'title', 'toolbar'),
    PAGE_TRANSITION,
    'src/framework/navigation/mdPageTransition.ts',
    ...app('start/kitLoader.ts'),
  ],
  // Else a later one would have what it is made of.
  chat: app('Component/Chat/InteliwiseLoader.vue'),
  shop: [
    ...services('analytics', 'forms', 'captcha', 'consents', 'product', 'search', 'comparison', 'loyalty'),
    ...services('cart', 'checkout', 'promotions', 'wishList', 'recommendations', 'cookies', 'synerise'),
    'src/services/common/lookups/fieldsLoader.ts',
    ...texts('Form', 'PhonePrefix', 'Consents', 'WishList', 'Search', 'Loyalty'),
    ...texts('Cart', 'Checkout', 'Promotions', 'Comparison'),
  ],
  cart: [
    ...services('productPage', 'opinions', 'productServices', 'warranties', 'precart'),
    ...texts('ProductPage', 'Opinions', 'ProductServices', 'Warranties', 'Precart'),
    ...app('View/Cart/MarketplaceIndex.vue'),
  ],
  account: [
    ...services('login', 'account'),
    ...texts('Login', 'Account'),
    ...app('View/Account/Account.vue'),
    // The checkout shares these with the customer's data, which would load all of it for them.
    ...['addressRules', 'contract/records'].map((name) => `src/services/address/${name}.ts`),
    ...['CityInput', 'CountrySelect', 'NipInput', 'PhoneInput', 'PhonePrefixSelect'].flatMap((name) =>
      app(`Component/Form/${name}.vue`),
    ),
    ...app('Component/Address/fieldLook.ts', 'Component/Address/Partial/FieldRow.vue'),
    ...app('Component/Address/Book/AddressEntry.vue', 'Component/OrderPayment/Card/CardBrandMark.vue'),
    ...app('Component/UI/Page/ExpandableContent.vue'),
  ],
  catalogue: [
    ...services('catalogue'),
    ...texts('Catalogue'),
    ...app('View/Catalogue/ProductList.vue', 'View/Search/SearchPage.vue'),
  ],
  product: [
    ...services('instalments', 'buyback', 'delivery', 'points'),
    ...texts('Instalments', 'Buyback', 'Delivery', 'Points'),
    ...app('View/ProductPage/ProductShow.vue'),
  ],
  checkout: [
    ...services('payment', 'address', 'order', 'orderPayment'),
    ...texts('Payment', 'Address', 'Order', 'OrderPayment'),
    ...app('View/Delivery/MarketplaceTransport.vue', 'View/Checkout/MarketplaceLogin.vue'),
    ...app('View/Checkout/MarketplacePaymentStep.vue', 'View/Checkout/MarketplaceAddress.vue'),
    ...app('View/Order/MarketplaceSummary.vue', 'View/Order/MarketplaceConfirmation.vue'),
  ],
};

/** The toolkit's index files import all of it, used or not, so only the table says what is bundled of it. */
const isOfToolkit = (id: string) => id.includes('/@ionic/core/');

/** Bundles the modules of the application as the table says. */
export function bundles(): Plugin {
  const bundleOf = new Map<string, string>();
  return {
    name: 'bundles',
    apply: 'build',

    buildEnd() {
      const claim = (id: string, bundle: string) => {
        if (bundleOf.has(id)) return;
        bundleOf.set(id, bundle);
        const { importedIds = [], dynamicallyImportedIds = [] } = this.getModuleInfo(id) ?? {};
        // The toolkit's navigation asks for its gestures as soon as it is drawn.
        const atOnce = id.endsWith('/ion-nav.js') ? dynamicallyImportedIds : [];
        for (const imported of [...importedIds, ...atOnce]) {
          if (isOfToolkit(id) || !isOfToolkit(imported)) claim(imported, bundle);
        }
      };
      const ids = [...this.getModuleIds()];
      bundleOf.clear();
      if (!ids.some((id) => id.endsWith(START))) return;
      // The page of the older checkout is built with others, and starts the same application.
      const hasHostPage = ids.some((id) => id.endsWith(HOST_PAGE));
      for (const [bundle, paths] of Object.entries(BUNDLES)) {
        for (const path of paths) {
          const name = path === HOST_PAGE && !hasHostPage ? START : path.replace(LATER, '');
          const isNamed = (id: string) =>
            name === PAGE_TRANSITION
              ? isOfToolkit(id) && this.getModuleInfo(id)?.exports?.join() === name
              : id.endsWith(name);
          const found = ids.find(isNamed) ?? this.error(`No ${name}: see "Updating packages" in ARCHITECTURE.md`);
          const claimed = name === path ? [found] : (this.getModuleInfo(found)?.dynamicallyImportedIds ?? []);
          for (const id of claimed) claim(id, bundle);
        }
      }
    },

    outputOptions: (options) => ({
      ...options,
      codeSplitting: { includeDependenciesRecursively: false, groups: [{ name: (id) => bundleOf.get(id) }] },
    }),
  };
}
